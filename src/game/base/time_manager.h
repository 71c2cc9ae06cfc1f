#pragma once
#include <algorithm>
#include <vector>

#include "game/base/singletons.h"

namespace game {

// What plain objects implement to take part in the tick. `delta` is in scaled seconds.
class IUpdateListener {
public:
    virtual void OnUpdate(float delta) = 0;

protected:
    ~IUpdateListener() = default;
};
class IFixedUpdateListener {
public:
    virtual void OnFixedUpdate(float delta) = 0;

protected:
    ~IFixedUpdateListener() = default;
};
class ILateUpdateListener {
public:
    virtual void OnLateUpdate(float delta) = 0;

protected:
    ~ILateUpdateListener() = default;
};

// Calls plain objects every tick, every physics step and late in every tick. A listener that was added twice
// is called twice; a destroyed one is removed.
class TimeManager final : public SingletonMono<TimeManager> {
public:
    template <std::derived_from<Tracked> Listener>
    static void AddLateUpdateListener(Listener* listener) {
        instance->ListFor(listener).push_back({listener, listener});
    }
    template <std::derived_from<Tracked> Listener>
    static void RemoveLateUpdateListener(Listener* listener) {
        if (instance) Remove(instance->ListFor(listener), listener);
    }
    template <std::derived_from<Tracked> Listener>
    static void AddFixedUpdateListener(Listener* listener) {
        instance->fixed_.push_back({listener, listener});
    }
    template <std::derived_from<Tracked> Listener>
    static void RemoveFixedUpdateListener(Listener* listener) {
        if (instance) Remove(instance->fixed_, listener);
    }

    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnLateFrame() override;

private:
    template <typename Interface>
    struct Entry {
        Ref<Tracked> owner;
        Interface* listener;
    };
    template <typename Interface>
    using List = std::vector<Entry<Interface>>;

    // AddLateUpdateListener and RemoveLateUpdateListener take an IUpdateListener, too; it is called in
    // OnFrame.
    List<ILateUpdateListener>& ListFor(ILateUpdateListener*) { return late_; }
    List<IUpdateListener>& ListFor(IUpdateListener*) { return frame_; }

    template <typename Interface>
    static void Remove(List<Interface>& list, const std::type_identity_t<Interface>* listener) {
        const auto found = std::ranges::find(list, listener, &Entry<Interface>::listener);
        if (found != list.end()) list.erase(found);
    }
    template <typename Interface>
    static void Call(List<Interface>& list, void (Interface::*step)(float));

    List<IUpdateListener> frame_;
    List<IFixedUpdateListener> fixed_;
    List<ILateUpdateListener> late_;
};

}  // namespace game
