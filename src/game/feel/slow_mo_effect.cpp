#include "game/feel/slow_mo_effect.h"

#include "engine/core/time.h"
#include "game/base/game_speed.h"
#include "game/character/camera_controller.h"

namespace game {
namespace {
constexpr float kCameraReturnSpeed = 0.03f;
}

void SlowMoEffect::RunSlowMo(SlowMoAnimSO::Type type) {
    const auto profile = std::find_if(slowMoAnims.begin(), slowMoAnims.end(),
                                      [=](const SlowMoAnimSO& anim) { return anim.type == type; });
    if (profile == slowMoAnims.end()) throw OutOfRangeError("type");
    StartRoutine(Run(*profile));
}

void SlowMoEffect::StopSlowMo() {
    StopAllRoutines();
    GameSpeed::Set(GameSpeed::kPlay);
}

Routine SlowMoEffect::Run(const SlowMoAnimSO& profile) {
    const Ref<CameraController2> camera = profile.shouldControlCamera ? CameraController2::instance : nullptr;
    if (camera) camera->ChangeCamDistance(profile.cameraZoom, profile.cameraSpeed);
    co_await ChangeScale(GameSpeed::kPlay, profile.targetSlowMo, profile.timeToScaleDown,
                         profile.scaleDownCurve);
    co_await RealSeconds(profile.timeInSlowMo);
    if (camera) camera->ResetCamDistance(kCameraReturnSpeed);
    co_await ChangeScale(profile.targetSlowMo, GameSpeed::kPlay, profile.timeToScaleUp, profile.scaleUpCurve);
}

Routine SlowMoEffect::ChangeScale(float from, float to, float seconds, const Curve& curve) {
    const double start = Time::UnscaledNow();
    for (double passed = 0; passed < seconds; passed = Time::UnscaledNow() - start) {
        GameSpeed::Set(from + (to - from) * Clamp01(curve(static_cast<float>(passed) / seconds)));
        co_await NextTick();
    }
    GameSpeed::Set(to);
}

}  // namespace game
