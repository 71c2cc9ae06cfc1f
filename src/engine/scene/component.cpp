#include "engine/scene/component.h"

#include "engine/scene/call_list.h"
#include "engine/scene/component_class.h"
#include "engine/scene/routine_scheduler.h"
#include "engine/scene/world.h"

namespace engine {

SceneObject& Component::Object() const {
    if (!object_) throw Error(TypeName(typeid(*this)) + " was destroyed and is on no object any more");
    return *object_;
}

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    if (object_) RefreshRunning();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return World::Current().routines_->Start(*this, std::move(routine));
}

void Component::StopAllRoutines() {
    if (firstRoutine_) RoutineScheduler::StopAllOn(*this);
}

void Component::Create() {
    if (created_ || destroying_ || !object_->active_ || object_->asleep_) return;
    created_ = true;
    Guarded([this] { OnCreated(); }, [this] { return TypeName(typeid(*this)) + " when created"; });
    RefreshRunning();
}

void Component::RefreshRunning() {
    const bool shouldRun = created_ && enabled_ && !destroying_ && object_->active_ && !object_->asleep_;
    if (shouldRun == running_) return;
    running_ = shouldRun;
    World& world = World::Current();
    for (uint32_t i = 0; i < static_cast<uint32_t>(Callback::Count); ++i) {
        if (!(callbacks_ & (1u << i))) continue;
        if (running_) {
            world.calls_[i].Add(*this);
        } else {
            world.calls_[i].Remove(*this);
        }
    }
    if (running_) {
        if (!started_) world.QueueStart(*this);
        Guarded([this] { OnEnabled(); }, [this] { return TypeName(typeid(*this)) + " when enabled"; });
    } else {
        StopListening();
        Guarded([this] { OnDisabled(); }, [this] { return TypeName(typeid(*this)) + " when disabled"; });
    }
}

void Component::StopListening() {
    for (const Heard& heard : heard_)
        if (Tracked* event = heard.event.Get()) heard.stop(*event, *this);
    heard_.clear();
}

void Component::Remember(Tracked& event, void (*stopHearing)(Tracked& event, Component& self)) {
    if (!running_) throw Error(TypeName(typeid(*this)) + " listens only while it is enabled, and isn't");
    heard_.push_back({&event, stopHearing});
}

void Component::Release() {
    StopAllRoutines();
    OnDetached();
    ComponentClass::Remove(*this);
    object_ = nullptr;
    Expire();
}

void Component::OnUnpinned() { delete this; }

}  // namespace engine
