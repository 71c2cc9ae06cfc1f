#pragma once
#include "engine/physics/layers.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/slots.h"
#include "game/spare/parts/triggers.h"

// Components that raise triggers, with themselves as the author. A disabled one raises nothing, unless it is
// a TriggerOnCollision.
namespace game {

class TriggerOnAnimationEvent final : public Component, public ISlotOwner {
public:
    std::vector<Ref<SimpleTrigger>> triggers;
    void Activate(int n) { triggers.at(static_cast<size_t>(n))->Raise(this); }
    void VisitSlots(const SlotVisitor& visit) override { visit(triggers); }
};

class TriggerOnButton final : public Component, public ISlotOwner {
public:
    enum class PressType { OnPress = 0, OnHold = 1, OnRelease = 2, OnNotHold = 3 };
    struct Key {
        std::string name;  // "Escape", "A"
        PressType type = PressType::OnPress;
        Ref<SimpleTrigger> trigger;
    };
    std::vector<Key> buttons;

    void VisitSlots(const SlotVisitor& visit) override {
        for (Key& key : buttons) visit(key.trigger);
    }
    void OnFrame() override;
};

// Raises its triggers with the other object of a contact.
class TriggerOnCollision final : public Component, public ISlotOwner {
public:
    LayerMask collisionLayer = masks::kAll;
    std::string lookForName;                                   // empty: any
    std::function<bool(const SceneObject&)> lookForComponent;  // null: any
    Ref<CollisionTrigger> onEnter, onStay, onExit;             // each may be null
    void VisitSlots(const SlotVisitor& visit) override { visit(onEnter, onStay, onExit); }

    void OnStarted() override;
    void OnCollisionEnter(const Collision& collision) override { Touch(onEnter, collision); }
    void OnCollisionStay(const Collision& collision) override { Touch(onStay, collision); }
    void OnCollisionExit(const Collision& collision) override { Touch(onExit, collision); }
    void OnTriggerEnter(Collider& other) override { Overlap(onEnter, other); }
    void OnTriggerStay(Collider& other) override { Overlap(onStay, other); }
    void OnTriggerExit(Collider& other) override { Overlap(onExit, other); }

private:
    void Touch(const Ref<CollisionTrigger>& trigger, const Collision& collision);
    void Overlap(const Ref<CollisionTrigger>& trigger, Collider& other);
    void Raise(const Ref<CollisionTrigger>& trigger, SceneObject& other, Vec3 normal);
};

class TriggerOnTimer final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> trigger;
    FloatReference time, timer;  // seconds
    bool activated = true;
    bool loop = false;

    void ResetTimer();
    static TriggerOnTimer& CreateNew(SimpleTrigger& trigger, float time, bool loop);

    void VisitSlots(const SlotVisitor& visit) override { visit(trigger, time, timer); }
    void OnFrame() override;
};

// Any of the inputs raises the output.
class TriggersToTrigger final : public Component, public ISlotOwner {
public:
    std::vector<Ref<SimpleTrigger>> input;
    Ref<SimpleTrigger> output;

    void VisitSlots(const SlotVisitor& visit) override { visit(input, output); }
    void OnStarted() override;

private:
    void OnInput() { output->Raise(this); }
};

// The input raises all outputs.
class TriggerToTriggers final : public Component, public ISlotOwner {
public:
    Ref<SimpleTrigger> input;
    std::vector<Ref<SimpleTrigger>> output;

    void VisitSlots(const SlotVisitor& visit) override { visit(input, output); }
    void OnStarted() override { input->AddCallback<&TriggerToTriggers::OnInput>(*this); }

private:
    void OnInput();
};

}  // namespace game
