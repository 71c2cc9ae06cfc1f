#include "game/feel/camera_shake.h"

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"

namespace game {
namespace {
constexpr float kRandomness = 90;  // degrees
}

void CameraShake::ShakeIfPossible(CameraShakeParamsSO::Type type) {
    if (std::exchange(latestShakeTick_, Time::Tick()) == Time::Tick()) return;
    const auto profile = std::find_if(shakeParams.begin(), shakeParams.end(),
                                      [=](const CameraShakeParamsSO& params) { return params.type == type; });
    if (profile == shakeParams.end()) throw OutOfRangeError("type");
    ShakeCam(*profile);
}

void CameraShake::ShakeCam(const CameraShakeParamsSO& profile) {
    if (!CameraController2::instance || !CameraController2::instance->cameraObj) return;
    SceneObject& camera = CameraController2::instance->cameraObj->Object();
    sequence_.Kill();
    sequence_ = Sequence(&camera);
    sequence_
        .Append(tween::ShakeRotation(camera, profile.rotationTime, Vec3(profile.rotationStrength),
                                     profile.rotationVibrato, kRandomness))
        .Append(tween::RotateLocal(camera, kZero, profile.rotationReturnTime));
    const bool isAside = std::exchange(movesCamera_, profile.isNeedPositionShake);
    if (!profile.isNeedPositionShake) {
        if (isAside) sequence_.Insert(0, tween::MoveLocal(camera, kZero, profile.positionReturnTime));
        return;
    }
    sequence_
        .Insert(0, tween::ShakePosition(camera, profile.positionTime, Vec3(profile.positionStrength),
                                        profile.positionVibrato, static_cast<float>(profile.positionVibrato)))
        .Insert(profile.positionTime, tween::MoveLocal(camera, kZero, profile.positionReturnTime));
}

}  // namespace game
