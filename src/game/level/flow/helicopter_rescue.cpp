#include "game/level/flow/helicopter_rescue.h"

#include "engine/render/effects/particle_system.h"
#include "game/character/camera_controller.h"
#include "game/character/helicopter_anim.h"

namespace game {
namespace {
constexpr float kLeaveDelay = 1;  // seconds from take-off to LevelEnding()
// The camera's: factors on its usual distance, degrees of tilt, fraction of the remaining zoom in each tick.
constexpr float kBoardDistance = 1.5f, kBoardTilt = 5;
constexpr float kFlightDistance = 1.33f, kOutSpeed = 0.03f;
}  // namespace

void HelicopterResque::SetupAfterEnterEvent() {
    const std::vector<User> users = UsersByDelay();
    if (users.empty()) return;
    IEnterEndNode::Append(users.front().unit->EventRotatedOutside, [this] {
        CameraController2* camera = CameraController2::instance.Get();
        if (!camera) return;
        camera->LockOnAxisX();
        if (ManualRise) return;
        camera->ChangeCamDistance(kBoardDistance, kOutSpeed);
        camera->TargetAngleX -= kBoardTilt;
    });
    if (!ManualRise) IEnterEndNode::Append(users.back().unit->EventEntered, [this] { FlyOff(); });
}

void HelicopterResque::RiseManually() {
    FlyOff();
    if (CameraController2::instance)
        CameraController2::instance->ChangeCamDistance(kFlightDistance, kOutSpeed);
}

void HelicopterResque::FlyOff() {
    helicopter->FlyOff();
    if (endWinEffect) endWinEffect->Play();
    SingletonTimer::AddTimer(kLeaveDelay, this, [this] { LevelEnding(); });
}

}  // namespace game
