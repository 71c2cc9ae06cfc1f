#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class RectTransform;
}

namespace game {

// A hand that swings towards a pulsing ring beside a chest, until the player taps.
class UIChestTapAttractionView final : public Component {
public:
    float period = 1.6f;         // seconds of a pulse and of a swing; must be above 0.6
    float handShift = 0;         // where in the swing the hand begins, in periods
    Ref<SceneObject> scaleRoot;  // the ring
    Ref<SceneObject> tapTarget;  // what the hand points to
    Ref<RectTransform> handRoot;

    void SetActive(bool isActive);

    void OnCreated() override;
    void OnFrame() override;

private:
    void StartPulse();

    Vec3 scaleRootScaleBackup_{1};
    Vec3 handLocalPositionBackup_{0};
    float timer_ = 0;  // seconds since it was switched on
    float handAppearScaleMultiplier_ = 0;
};

}  // namespace game
