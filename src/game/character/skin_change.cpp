#include "game/character/skin_change.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "game/base/routines.h"
#include "game/character/skin_host.h"

namespace game {
namespace {

Routine Reveal(Ref<SkinHost> host) {
    FullSkinChange::SkinChangeStarted(*host);
    host->ToggleRenderers(false);
    co_await NextTick();
    if (!host) co_return;
    host->ToggleRenderers(true);
    if (Animator* animator = host->GetComponent<Animator>()) animator->Rebind();
    FullSkinChange::SkinChangeDone(*host);
}

}  // namespace

void FullSkinChange::ChangeSkinOf(SkinHost& host) const {
    host.Rebuild(*look_);
    // Runs on another object, so that it ends even when the character is hidden meanwhile.
    Component& runner = CoroutineHost::instance ? static_cast<Component&>(*CoroutineHost::instance) : host;
    runner.StartRoutine(Reveal(&host));
}

void MeshMatSkinChange::ChangeSkinOf(SkinHost& host) const { host.ChangeMeshAndMaterials(*look_); }

}  // namespace game
