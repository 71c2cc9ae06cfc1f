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

// Tells when the mech sets down a foot, and which.
class MechStepEvents final : public Component {
public:
    Event<SceneObject&> Step;

    Ref<SceneObject> leftFootAnchor, rightFootAnchor;

    // For the clip of its walk.
    void Animator_Internal_OnLeftStep() { Step(*leftFootAnchor); }
    void Animator_Internal_OnRightStep() { Step(*rightFootAnchor); }

    void OnStarted() override;

private:
    void OnFootFall();
};

// Snow flies up where it treads.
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
    std::vector<Ref<SceneObject>> fxPool_;  // idle ones
    struct Playing {
        Ref<SceneObject> fx;
        float left;  // seconds
    };
    std::vector<Playing> fxLifetimes_;
    RoutineHandle lifetimeUpdateRoutine_;
};

}  // namespace game
