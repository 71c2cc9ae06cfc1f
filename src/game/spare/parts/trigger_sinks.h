#pragma once
#include "game/base/scene_reference.h"
#include "game/base/shared_values.h"
#include "game/base/timer_service.h"
#include "game/spare/parts/slots.h"
#include "game/spare/parts/triggers.h"

namespace engine {
class Rigidbody;
}

// Components that do something when a trigger is raised.
namespace game {

// Destroys `target`, or its own object without one, after the trigger is raised; with `onStart` also some
// time after the start.
class TriggerToDestroy final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> triggerToDestroy, triggerOnDestruction;  // each may be null
    FloatReference delayFromTrigger, delayFromStart;            // seconds
    Ref<SceneObject> target;
    bool onStart = false;

    void VisitSlots(const SlotVisitor& visit) override {
        visit(triggerToDestroy, triggerOnDestruction, delayFromTrigger, delayFromStart);
    }
    void OnStarted() override;
    void OnFrame() override;

private:
    void OnTrigger() { DestructIn(delayFromTrigger); }
    void DestructIn(float seconds);
    void Destruct();

    float destructionTimer_ = 1e9f;  // seconds
    bool destructed_ = false;
};

// Pauses the game when the trigger is raised, and lets it go on the next time.
class TriggerToPause final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> trigger;
    void VisitSlots(const SlotVisitor& visit) override { visit(trigger); }
    void OnStarted() override { trigger->AddCallback<&TriggerToPause::OnTrigger>(*this); }

private:
    void OnTrigger();

    bool paused_ = false;
};

// Pushes a body over the ground, in the direction from the middle of the screen to the trigger's Position.
class TriggerToPushRigidbody final : public Component, public ISlotOwner {
public:
    Ref<Vector2Trigger> pushTrigger;  // its Position is in screen widths
    Ref<Rigidbody> targetBody;
    float forcePower = 5;  // newton seconds for a push of length 1
    float minAmplitude = 3;

    void VisitSlots(const SlotVisitor& visit) override { visit(pushTrigger); }
    void OnStarted() override { pushTrigger->AddCallback<&TriggerToPushRigidbody::OnTrigger>(*this); }

private:
    void OnTrigger();
};

class TriggerToRestartScene final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> trigger;  // may be null
    bool restartOnR = false;
    bool additive = false;  // loads `additional` beside the scene
    SceneReference additional;

    void VisitSlots(const SlotVisitor& visit) override { visit(trigger); }
    void OnStarted() override;
    void OnFrame() override;

private:
    void Restart();
};

// Takes bullets out of the scene's pools and turns them towards a point.
class TriggerToShoot final : public Component, public ISlotOwner {
public:
    const Template* bullet = nullptr;
    Ref<Vector2Trigger> shootTrigger;                  // shoots at its Position; may be null
    Ref<SimpleTrigger> simpleTrigger, triggerOnShoot;  // the first shoots to the right; each may be null
    Cooldown reloadCD{this};

    SceneObject* ShootAt(Vec2 point);  // null while it reloads, or without a bullet

    void VisitSlots(const SlotVisitor& visit) override { visit(shootTrigger, simpleTrigger, triggerOnShoot); }
    void OnStarted() override;

private:
    void OnShoot() { ShootAt(shootTrigger->Position); }
    void OnSimple();
};

}  // namespace game
