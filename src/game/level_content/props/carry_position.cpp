#include "game/level_content/props/carry_position.h"

#include "engine/tweens/object_tweens.h"

namespace game {

void FlyToHim(SceneObject& taken, const Pose& from) {
    constexpr float kSeconds = 0.25f;
    const Vec3 place = taken.LocalPosition(), angles = ToEuler(taken.LocalRotation());
    taken.SetPose(from);
    tween::MoveLocal(taken, place, kSeconds).SetEase(Ease::InOutSine);
    tween::RotateLocal(taken, angles, kSeconds).SetEase(Ease::InOutSine);
}

}  // namespace game
