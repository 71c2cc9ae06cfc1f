#include "game/player/perks/hide_bodies_perk.h"

#include <algorithm>

#include "engine/animation/ragdoll.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/kinds/zombies.h"

namespace game {
namespace {
constexpr float kDelay = 0.6f;    // seconds after the kill
constexpr float kEffectTime = 2;  // seconds
constexpr float kEffectHeight = 0.1f;
}  // namespace

bool HideBodiesPerk::FindsWork() const {
    return std::ranges::any_of(EnemyCollection::AllEnemies(),
                               [](const Ref<EnemyFSM>& enemy) { return enemy && CanBeHidden(*enemy); });
}

void HideBodiesPerk::OnStarted() {
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (EnemyRagdoll* body = enemy ? enemy->TryGetRagdoll() : nullptr) body->SetBodyUndetectable();
    EnemyCollection::instance->EventEnemyKill.Add<&HideBodiesPerk::OnEnemyKill>(this);
}

bool HideBodiesPerk::CanBeHidden(const EnemyFSM& enemy) {
    return !dynamic_cast<const SniperModeEnemyFSM*>(&enemy) && !dynamic_cast<const ZombieFSM*>(&enemy);
}

void HideBodiesPerk::OnEnemyKill(EnemyFSM& enemy) {
    if (CanBeHidden(enemy) && enemy.TryGetRagdoll())
        SingletonTimer::AddTimer(kDelay, &enemy, [this, &enemy] { Hide(enemy); });
}

void HideBodiesPerk::Hide(EnemyFSM& enemy) const {
    enemy.TryGetRagdoll()->DisableColliders();
    if (!enemy.GetSkinHost()) return;
    // Without colliders nothing would stop the sliding body, and DisguisePerk needs it near the place of the
    // kill.
    for (const Ref<Rigidbody>& bone : enemy.GetSkinHost()->Ragdoll().Bodies())
        if (bone) bone->SetVelocity(kZero);
    if (!hideBodiesEffect) return;
    std::vector<SceneObject*> parts = SlicedEnemiesController::GetSlicedParts(enemy);
    if (parts.empty()) parts = {&enemy.GetSkinHost()->RootBone().Object()};
    for (const SceneObject* part : parts) {
        const Vec3 along = part->Up() * Vec3(1, 0, 1);
        const Vec3 place = SetY(part->Position(), kEffectHeight);
        Destroy(Instantiate(*hideBodiesEffect, nullptr, {place, LookRotation(along)}), kEffectTime);
    }
}

}  // namespace game
