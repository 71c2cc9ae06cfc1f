#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// How the camera shakes at one kind of moment. Times in seconds.
struct CameraShakeParamsSO {
    enum class Type { Kill = 0, KillWeak = 1, Death = 2, Boss = 3, MechShooting = 4 };

    Type type = Type::Kill;
    float rotationTime = 1;
    float rotationStrength = 1;  // degrees
    int rotationVibrato = 10;
    float rotationReturnTime = 0.3f;
    bool isNeedPositionShake = false;
    float positionTime = 1;
    float positionStrength = 1;
    int positionVibrato = 10;
    float positionReturnTime = 0.3f;
};

class CameraShake final : public Component {
public:
    std::vector<CameraShakeParamsSO> shakeParams;  // one for each type in use

    // At most one shake begins in a tick; the first counts.
    void ShakeIfPossible(CameraShakeParamsSO::Type type);

private:
    void ShakeCam(const CameraShakeParamsSO& profile);

    Sequence sequence_;
    int64_t latestShakeTick_ = -1;
    // Whether the last shake moves the camera; a shake that cuts it short moves the camera back.
    bool movesCamera_ = false;
};

}  // namespace game
