#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

// Raises an event with the foot's anchor when the mech sets a foot down.
class MechStepEvents final : public Component {
public:
    Event<SceneObject&> Step;

    Ref<SceneObject> leftFootAnchor, rightFootAnchor;

    // Called for the events of the walk's animation clip.
    void Animator_Internal_OnLeftStep() { Step(*leftFootAnchor); }
    void Animator_Internal_OnRightStep() { Step(*rightFootAnchor); }

    void OnStarted() override;

private:
    void OnFootFall();
};

// Makes snow fly up where the mech treads.
class MechStepsFx final : public Tracked {
public:
    MechStepsFx(const Template& fxPrefab, MechStepEvents& stepEvents, Component& host)
        : fxPrefab_(fxPrefab), stepEvents_(&stepEvents), host_(&host) {}

    void Play();
    void Stop();

private:
    void PlayFx(SceneObject& anchor);
    Routine UpdateLifetimes();

    const Template& fxPrefab_;
    Ref<MechStepEvents> stepEvents_;
    Ref<Component> host_;
    std::vector<Ref<SceneObject>> fxPool_;  // effects that don't play now
    struct Playing {
        Ref<SceneObject> fx;
        float left;  // seconds
    };
    std::vector<Playing> fxLifetimes_;
    RoutineHandle lifetimeUpdateRoutine_;
};

}  // namespace game
