#include "game/modes/mech/mech_steps.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/scene/world.h"

namespace game {
namespace {
constexpr float kFxLifetime = 3;  // seconds
}

// --- the feet

void MechStepEvents::OnStarted() {
    if (auto* animator = Object().GetComponentInParents<Animator>())
        animator->On("Step").Add<&MechStepEvents::OnFootFall>(this);
}

// The animation clip only says that a foot touches the ground. It is the lower foot.
void MechStepEvents::OnFootFall() {
    if (leftFootAnchor->Position().y < rightFootAnchor->Position().y) {
        Animator_Internal_OnLeftStep();
    } else {
        Animator_Internal_OnRightStep();
    }
}

// --- the snow

void MechStepsFx::Play() {
    if (lifetimeUpdateRoutine_.Running()) return;
    stepEvents_->Step.Add<&MechStepsFx::PlayFx>(this);
    lifetimeUpdateRoutine_ = host_->StartRoutine(UpdateLifetimes());
}

void MechStepsFx::Stop() {
    if (!lifetimeUpdateRoutine_.Running()) return;
    lifetimeUpdateRoutine_.Stop();
    stepEvents_->Step.Remove<&MechStepsFx::PlayFx>(this);
    for (const Playing& playing : fxLifetimes_) {
        playing.fx->SetActive(false);
        fxPool_.push_back(playing.fx);
    }
    fxLifetimes_.clear();
}

void MechStepsFx::PlayFx(SceneObject& anchor) {
    Ref<SceneObject> fx;
    if (fxPool_.empty()) {
        fx = &Instantiate(fxPrefab_, nullptr, {anchor.Position()});
    } else {
        fx = fxPool_.back();
        fxPool_.pop_back();
        fx->SetPosition(anchor.Position());
        fx->SetActive(true);
    }
    fxLifetimes_.push_back({fx, kFxLifetime});
}

Routine MechStepsFx::UpdateLifetimes() {
    while (true) {
        co_await NextTick();
        for (Playing& playing : fxLifetimes_) {
            playing.left -= Time::Delta();
            if (playing.left > 0) continue;
            playing.fx->SetActive(false);
            fxPool_.push_back(playing.fx);
        }
        std::erase_if(fxLifetimes_, [](const Playing& playing) { return playing.left <= 0; });
    }
}

}  // namespace game
