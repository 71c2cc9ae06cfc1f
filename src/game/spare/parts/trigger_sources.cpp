#include "game/spare/parts/trigger_sources.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/scene/world.h"
#include "game/base/log.h"

namespace game {

void TriggerOnButton::OnFrame() {
    const auto holds = [](const Key& key) {
        switch (key.type) {
            case PressType::OnPress:
                return Input::KeyDown(key.name);
            case PressType::OnHold:
                return Input::KeyHeld(key.name);
            case PressType::OnRelease:
                return Input::KeyUp(key.name);
            case PressType::OnNotHold:
                return !Input::KeyHeld(key.name);
        }
        throw OutOfRangeError("type");
    };
    for (const Key& key : buttons)
        if (holds(key)) key.trigger->Raise(this);
}

void TriggerOnCollision::OnStarted() {
    if (!Object().GetComponent<Collider>())
        DLog::Error("No colliders in " + Object().Name() + "!", DLog::Level::Normal, "COLLISION (FW)");
}
void TriggerOnCollision::Touch(const Ref<CollisionTrigger>& trigger, const Collision& collision) {
    Raise(trigger, collision.collider.Object(), collision.impulse);
}
void TriggerOnCollision::Overlap(const Ref<CollisionTrigger>& trigger, Collider& other) {
    Raise(trigger, other.Object(), other.Object().Position() - Object().Position());
}
void TriggerOnCollision::Raise(const Ref<CollisionTrigger>& trigger, SceneObject& other, Vec3 normal) {
    const char* result = "!";
    if (!(collisionLayer & MaskOf(other.Layer()))) {
        result = ", but it has a wrong layer";
    } else if (!lookForName.empty() && other.Name() != lookForName) {
        result = ", but it has a wrong name";
    } else if (lookForComponent && !lookForComponent(other)) {
        result = ", but it has a wrong tags";
    } else if (trigger) {
        trigger->Raise(this, other, normal);
    }
    DLog::Log(Object().Name() + " collided with " + other.Name() + result, DLog::Level::UltraVerbose,
              "COLLISION (FW)");
}

void TriggerOnTimer::ResetTimer() {
    activated = true;
    timer.SetValue(0);
}

TriggerOnTimer& TriggerOnTimer::CreateNew(SimpleTrigger& trigger, float time, bool loop) {
    return World::Current()
        .ActiveScene()
        .Create("TA_" + trigger.Name())
        .AddComponent<TriggerOnTimer>([&](auto& made) {
            made.trigger = &trigger;
            made.time = time;
            made.loop = loop;
        });
}

void TriggerOnTimer::OnFrame() {
    if (!activated) return;
    timer.SetValue(timer.Value() + Time::Delta());
    if (timer.Value() <= time.Value()) return;
    trigger->Raise(this);
    DLog::Log("TriggerOnTimer (" + Object().Name() + (loop ? ") has looped" : ") has ended"),
              DLog::Level::Normal, "TIMER (FW)");
    timer.SetValue(0);
    activated = loop;
}

void TriggersToTrigger::OnStarted() {
    for (const Ref<SimpleTrigger>& trigger : input) trigger->AddCallback<&TriggersToTrigger::OnInput>(*this);
}

void TriggerToTriggers::OnInput() {
    for (const Ref<SimpleTrigger>& trigger : output) trigger->Raise(this);
}

}  // namespace game
