#include "game/base/parts/trigger_sources.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/scene/world.h"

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

void TriggerOnCollision::Touch(const Ref<CollisionTrigger>& trigger, const Collision& collision) {
    Raise(trigger, collision.collider.Object(), collision.impulse);
}
void TriggerOnCollision::Overlap(const Ref<CollisionTrigger>& trigger, Collider& other) {
    Raise(trigger, other.Object(), other.Object().Position() - Object().Position());
}
void TriggerOnCollision::Raise(const Ref<CollisionTrigger>& trigger, SceneObject& other, Vec3 normal) {
    if (!trigger || !(collisionLayer & MaskOf(other.Layer()))) return;
    if (!lookForName.empty() && other.Name() != lookForName) return;
    if (lookForComponent && !lookForComponent(other)) return;
    trigger->Raise(this, other, normal);
}

void TriggerOnTimer::ResetTimer() {
    activated = true;
    timer.SetValue(0);
}

TriggerOnTimer& TriggerOnTimer::CreateNew(SimpleTrigger& trigger, float time, bool loop) {
    return World::Current().ActiveScene().Create("TA_timer").AddComponent<TriggerOnTimer>([&](auto& made) {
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
