#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// How time slows down at one kind of moment. Times in real seconds.
struct SlowMoAnimSO {
    enum class Type { Regular = 0, MultiKill = 1, Boss = 2, MechShootingStartPropBreak = 3 };

    Type type = Type::Regular;
    float targetSlowMo = 0.5f;  // time scale at the slowest
    float timeToScaleDown = 0.3f;
    Curve scaleDownCurve = Curve::Linear(0, 0, 1, 1);
    float timeInSlowMo = 1;
    float timeToScaleUp = 1;
    Curve scaleUpCurve = Curve::Linear(0, 0, 1, 1);
    bool shouldControlCamera = true;
    float cameraZoom = 0.5f;    // factor on the camera's usual distance
    float cameraSpeed = 0.02f;  // fraction of the remaining zoom made in each tick
};

class SlowMoEffect final : public Component {
public:
    std::vector<SlowMoAnimSO> slowMoAnims;  // one for each type in use

    void RunSlowMo(SlowMoAnimSO::Type type);
    void StopSlowMo();

private:
    Routine Run(const SlowMoAnimSO& profile);
    Routine ChangeScale(float from, float to, float seconds, const Curve& curve);
};

}  // namespace game
