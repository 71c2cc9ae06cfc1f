#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/generatable.h"

// Lets the parts of a scene act on each other without code of their own: some raise triggers, others do
// something when one is raised (trigger_sources.h, trigger_sinks.h). Both sides refer to the same trigger.
namespace game {

class Trigger : public IGeneratable {
public:
    explicit Trigger(std::string name = "") : IGeneratable(std::move(name)) {}

    // Adding the same method of a component again moves it to the end of the calling order.
    template <auto Method>
    void AddCallback(engine::detail::OwnerOf<Method>& component) {
        Subscribe(component,
                  [](Component& owner) { (static_cast<engine::detail::OwnerOf<Method>&>(owner).*Method)(); });
    }
    void ClearAllCallbacks() { subscribed_.clear(); }

protected:
    // Calls all active components; inactive ones stay subscribed.
    void RaiseAll();

private:
    using RaiseFunction = void (*)(Component&);
    struct Subscription {
        Ref<Component> component;
        RaiseFunction call;
        bool operator==(const Subscription&) const = default;
    };
    void Subscribe(Component& component, RaiseFunction call);

    std::vector<Subscription> subscribed_;
};

// A trigger that remembers the component that raised it last.
class TriggerExtended : public Trigger {
public:
    using Trigger::Trigger;

    Component* AuthorMono() const { return author_.Get(); }
    SceneObject* AuthorGO() const;
    static bool CouldBeRaised(const Component* author) { return !author || author->ActiveAndEnabled(); }
    virtual std::string StateToString() const;  // "12.500000   Door"

protected:
    void RaiseBy(Component* author);

private:
    Ref<Component> author_;
};

class SimpleTrigger : public TriggerExtended {
public:
    using TriggerExtended::TriggerExtended;

    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override;
    void Raise(Component* author) {
        if (CouldBeRaised(author)) RaiseBy(author);
    }
};

class CollisionTrigger final : public SimpleTrigger {
public:
    using SimpleTrigger::SimpleTrigger;

    Ref<SceneObject> Target;  // the other object of the last contact
    Vec3 Normal{0};

    void Raise(Component* author, SceneObject& target, Vec3 normal);
    std::string StateToString() const override;
    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override;
};

class Vector2Trigger final : public SimpleTrigger {
public:
    using SimpleTrigger::SimpleTrigger;

    Vec2 Position{0};

    void Raise(Component* author, Vec2 position);
    std::string StateToString() const override;
    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override;
};

}  // namespace game
