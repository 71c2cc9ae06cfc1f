#include "game/level_content/devices/fan_controller.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/character.h"
#include "game/core/play/gameplay.h"

namespace game {
namespace {
constexpr float kTurnsPerSecond = 2.5f;
constexpr float kSpeedUp = 2;  // times the full speed, gained or lost in a second
}  // namespace

void FanController::OnCreated() {
    if (auto* body = GetComponent<Rigidbody>()) {
        body->SetKinematic(true);
        body->SetGravity(false);
    }
    if (auto* wind = GetComponent<BoxCollider>()) wind->SetTrigger(true);
    Gameplay::EventStarted.Add<&FanController::EnableForce>(this);
    Gameplay::EventEnded.Add<&FanController::DisableForce>(this);
}

void FanController::OnStarted() { StartRoutine(WorkCycle()); }

Routine FanController::WorkCycle() {
    if (startDelay > 0) co_await Seconds(startDelay);
    while (true) {
        TurnOff();
        co_await Seconds(delay);
        TurnOn();
        co_await Seconds(workTime);
    }
}

void FanController::TurnOn() {
    isEnabled_ = true;
    if (particles) particles->Play();
}

void FanController::TurnOff() {
    isEnabled_ = false;
    if (particles) particles->Stop();
}

void FanController::PowerOff() {
    StopAllRoutines();
    TurnOff();
}

void FanController::PowerOn() {
    StopAllRoutines();
    StartRoutine(WorkCycle());
}

void FanController::OnFrame() {
    speed_ = MoveTowards(speed_, isEnabled_ ? 1 : 0, kSpeedUp * Time::Delta());
    if (blades && speed_ > 0)
        blades->SetLocalRotation(blades->LocalRotation() *
                                 AngleAxis(360 * kTurnsPerSecond * speed_ * Time::Delta(), kForward));
}

void FanController::OnTriggerStay(Collider& other) {
    const Character* hero = Character::instance.Get();
    if (isActive_ && isEnabled_ && hero && &other.Object() == &hero->Object())
        hero->Body().AddForce(Object().Forward() * (force * hero->Body().Mass()));
}

}  // namespace game
