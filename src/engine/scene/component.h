#pragma once
#include "engine/core/event.h"
#include "engine/math/math.h"
#include "engine/routines/routine.h"

namespace engine {

class Collider;
class ComponentClass;
class Scene;
class SceneObject;
class World;
struct Collision;

enum class ObjectChange { Place, Layer, Parent };

// Behaviour attached to a scene object. Subclasses override what they need; callbacks of the tick, such as
// OnFrame, cost nothing where a class does not override them.
//
// Components that appear together are created and enabled object by object, parents first. They are started
// and called in the order in which they were enabled. Each time, classes with a lower
// `static constexpr int kOrder` come first. Without that constant a class has order 0.
class Component : public Tracked {
public:
    Component() : Tracked(kKeptWhilePinned) {}

    // Once, when the object first becomes active: inside the call that instantiates or adds the component, or
    // that activates the object later. If the component is enabled, OnEnabled follows at once.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Once, after OnEnabled and before the first callback of a tick, such as OnFrame. An object that appears
    // after the routines of a tick may be drawn before that.
    virtual void OnStarted() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    virtual void OnPhysicsStep() {}  // every 0.02 s of scaled time, before the bodies move
    virtual void OnFrame() {}        // every tick
    virtual void OnLateFrame() {}    // after tweens, routines and animation
    virtual void OnAimed() {}        // after the aim solver
    virtual void OnCameraFrame() {}  // once everything that cameras look at has its place
    virtual void OnWidgetFrame() {}  // for widgets, once the cameras have their place

    // Contacts reach disabled components too.
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}
    virtual void OnCollisionEnter(const Collision& collision) {}
    virtual void OnCollisionStay(const Collision& collision) {}
    virtual void OnCollisionExit(const Collision& collision) {}

    // For components that mirror their object in one of the engine's systems. Called at once, very often, and
    // for disabled components too, so an override should only note the change and do the work later.
    virtual void OnObjectChanged(ObjectChange change) {}

    virtual void OnApplicationPause(bool paused) {}
    virtual void OnApplicationQuit() {}

    // The object this sits on. Raises an error once the component is destroyed.
    SceneObject& Object() const;
    bool HasObject() const { return object_ != nullptr; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    // Enabled, on an object that is active with all its parents.
    bool ActiveAndEnabled() const { return running_; }

    template <typename T>
    T* GetComponent() const;

    // Subscribes to the event until this component is disabled or destroyed, so call it in OnEnabled. A
    // handler that should run while the component is disabled, too, is added by Event::Add.
    //
    //     Listen<&UIPricedTile::OnWalletChanged>(CurrencyManager::EventChanged);
    //     Listen<&FreeFunction>(event);
    template <auto Handler, typename... Args>
    void Listen(Event<Args...>& event);
    // Ends all subscriptions made by Listen. Disabling the component does so, too.
    void StopListening();

    // Runs the routine's first step at once, the others tick by tick, until it ends, is stopped, this
    // component is destroyed, or its object is deactivated.
    RoutineHandle StartRoutine(Routine routine);
    // The same for a lambda; it is kept as long as the routine runs.
    template <typename Function>
        requires std::is_invocable_r_v<Routine, Function>
    RoutineHandle StartRoutine(Function function) {
        return StartRoutine(KeepAndCall(std::move(function)));
    }
    void StopAllRoutines();

protected:
    void OnUnpinned() override;
    // For the engine's canvas components, which register with their object. Called when the component is
    // added, and when its object gets another parent, with or without keeping its pose in the world. Called
    // also on objects that are never active, where OnCreated isn't called.
    virtual void OnAttached(bool keptWorldPose) {}
    virtual void OnDetached() {}  // the component is being destroyed

private:
    friend class CallList;
    friend class ComponentClass;
    friend class RoutineScheduler;
    friend class RoutineTask;
    friend class SceneObject;
    friend class World;

    template <typename Function>
    static Routine KeepAndCall(Function function) {
        co_await function();
    }

    void Create();          // calls OnCreated, and OnEnabled if the component is enabled
    void RefreshRunning();  // enables or disables after a change of any flag
    void Remember(Tracked& event, void (*stopHearing)(Tracked& event, Component& self));
    void Release();  // the component leaves the scene; its memory may stay while code runs in it

    struct Heard {
        Ref<Tracked> event;  // may be gone before its listener
        void (*stop)(Tracked& event, Component& self);
    };

    SceneObject* object_ = nullptr;
    ComponentClass* class_ = nullptr;
    size_t classIndex_ = 0;   // place among all components of its class
    uint32_t callbacks_ = 0;  // the mask of CallbacksOf
    int order_ = 0;
    std::array<int32_t, 6> callIndex_{-1, -1, -1, -1, -1, -1};  // place in each CallList
    // Ends of the linked list of routines that run on this component, in the order of starting.
    RoutineTask* firstRoutine_ = nullptr;
    RoutineTask* lastRoutine_ = nullptr;
    std::vector<Heard> heard_;  // subscriptions made by Listen; empty while disabled
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false;
    bool started_ = false;
    bool startQueued_ = false;
    bool destroying_ = false;
};

template <auto Handler, typename... Args>
void Component::Listen(Event<Args...>& event) {
    if constexpr (std::is_member_function_pointer_v<decltype(Handler)>) {
        using Owner = detail::OwnerOf<Handler>;
        Remember(event, [](Tracked& heard, Component& self) {
            static_cast<Event<Args...>&>(heard).template Remove<Handler>(static_cast<Owner*>(&self));
        });
        event.template Add<Handler>(static_cast<Owner*>(this));
    } else {
        Remember(event, [](Tracked& heard, Component&) {
            static_cast<Event<Args...>&>(heard).template Remove<Handler>();
        });
        event.template Add<Handler>();
    }
}

}  // namespace engine
