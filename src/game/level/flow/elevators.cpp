#include "game/level/flow/elevators.h"

#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kDoorSoundDelay = 1.5f;  // seconds into the ride
// On the way out: factor on the camera's distance, and fraction of the remaining zoom made each tick.
constexpr float kLeaveDistance = 1.33f, kLeaveSpeed = 0.03f;

void MoveDoor(const Ref<SceneObject>& door, float x, float seconds, float delay) {
    if (door) tween::Move(*door, tween::Axis::X, x, seconds).SetDelay(delay);
}
void MoveCameraOut() {
    if (CameraController2::instance)
        CameraController2::instance->ChangeCamDistance(kLeaveDistance, kLeaveSpeed);
}
}  // namespace

// --- the way up

Routine ElevatorStart::StartAnimation() {
    if (cabine) RaiseTransform(*cabine);
    if (doorL) MoveDoor(doorL, doorL->Position().x - doorsShiftRange, doorsOpenTime, doorsOpenDelay);
    if (doorR) MoveDoor(doorR, doorR->Position().x + doorsShiftRange, doorsOpenTime, doorsOpenDelay);
    AudioManager::PlayAtPosition(AudioPlace::Lift_In, Object().Position());
    SingletonTimer::AddTimer(kDoorSoundDelay, this, [this] {
        AudioManager::PlayAtPosition(AudioPlace::Elevator_Open, Object().Position());
    });
    co_await Seconds(controlsAllowedDelay);
    EventArrived();
}

void ElevatorStart::RaiseTransform(SceneObject& rider) {
    rider.SetPosition(IncY(rider.Position(), -startDepth));
    tween::Move(rider, tween::Axis::Y, 0, arrivalTime);
}

Pose ElevatorStart::GetSpawnPlacement(int index) const {
    const auto last = static_cast<int>(spawnTransform.size()) - 1;
    return spawnTransform.at(static_cast<size_t>(std::min(index, last)))->WorldPose();
}

// --- the way out

void ElevatorEnd::OnStarted() {
    LevelEndNode::OnStarted();
    if (doorL) doorLDefaultX_ = doorL->Position().x;
    if (doorR) doorRDefaultX_ = doorR->Position().x;
}

void ElevatorEnd::MoveDoors(float shift) {
    MoveDoor(doorL, doorLDefaultX_ + shift, doorsOpenTime, doorsOpenDelay);
    MoveDoor(doorR, doorRDefaultX_ - shift, doorsOpenTime, doorsOpenDelay);
}

void ElevatorEnd::SetupAfterEnterEvent() {
    AudioManager::PlayAtPosition(AudioPlace::Elevator_Open, Object().Position());
    MoveDoors(doorsShiftRange);
    const std::vector<User> users = UsersByDelay();
    if (users.empty()) return;
    IEnterEndNode::Append(users.front().unit->EventRotatedOutside, [this] {
        if (CameraController2::instance) CameraController2::instance->LockOnAxisX();
        if (!ManualRise) MoveCameraOut();
    });
    if (ManualRise) return;
    IEnterEndNode::Append(users.back().unit->EventEntered, [this] { CloseDoors(); });
    IEnterEndNode::Append(users.back().unit->EventRotatedInside, [this] { MoveCabinUp(); });
}

void ElevatorEnd::CloseDoors() {
    AudioManager::PlayAtPosition(AudioPlace::Elevator_Close, Object().Position());
    MoveDoors(0);
    AudioManager::PlayAtPosition(AudioPlace::Lift_Out, Object().Position());
}

void ElevatorEnd::MoveCabinUp() {
    tween::Move(*cabine, tween::Axis::Y, elevatorMoveHeight, elevatorMoveTime)
        .SetEase(Ease::InQuad)
        .SetDelay(elevatorStartDelay)
        .OnStart(this, [this] { LevelEnding(); });
}

void ElevatorEnd::RiseManually() {
    MoveCameraOut();
    MoveDoors(0);
    if (cabine) MoveCabinUp();
    AudioManager::PlayAtPosition(AudioPlace::Lift_Out, Object().Position());
}

void ElevatorEnd::TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) {
    unit.Transform().SetParent(cabine.Get());
    LevelEndNode::TakeUnitInside(unit, speedUpK, delay);
}

}  // namespace game
