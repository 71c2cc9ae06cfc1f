#include "game/enemies/harm/enemy_buffs.h"

#include "engine/animation/animator.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {
namespace {
constexpr float kTargetableDelay = 0.1f;  // seconds until weapons may aim at a frozen enemy even in smoke

void ForgetAlmostKilled(EnemyFSM& enemy) {
    if (EnemyCollection::instance) EnemyCollection::instance->DeleteFromAlmostKilled(&enemy);
}
}  // namespace

// --- frozen

void EnemyFreezeBuff::Apply() {
    EnemyFSM* enemy = Owner().GetComponent<EnemyFSM>();
    if (!enemy || enemy->Died() || !enemy->GetSkinHost()) return;
    enemy->Stun(HitType::Projectile, kUp);
    if (!enemy->Stunned()) return;  // some bosses can't be stunned at times, nor frozen
    enemy->SetEnabled(true);        // weapons don't aim at disabled enemies
    enemy_ = enemy;
    ice.PlayIceSmokeVfx(*enemy->GetSkinHost());
    ice.SetFrozenMaterials(*enemy->GetSkinHost());
    ForgetAlmostKilled(*enemy);
    if (EnemyRagdoll* ragdoll = enemy->TryGetRagdoll()) {
        ragdoll->EnableRagdoll(kZero);
        ragdoll->Freeze();
    }
    SingletonTimer::AddTimer(kTargetableDelay, this, [this] {
        if (enemy_ && ice.IsFrozen()) enemy_->EnableTargetableOverride(true);
    });
    enemy->EventDeath().Add<&EnemyFreezeBuff::OnDeath>(this);
}

void EnemyFreezeBuff::ReverseApply() {
    ice.StopVfx();
    if (!enemy_) return;
    enemy_->EventDeath().Remove<&EnemyFreezeBuff::OnDeath>(this);
    if (!enemy_->Died()) Unfreeze();
}

void EnemyFreezeBuff::Unfreeze() {
    EnemyFSM& enemy = *enemy_;
    ice.SetDefaultMaterials();
    enemy.Unstun();
    enemy.DisableTargetableOverride();
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) {
        ragdoll->Unfreeze();
        ragdoll->DisableRagdoll();
        ragdoll->SetBonesKinematic(true);
    }
    ForgetAlmostKilled(enemy);
    if (dynamic_cast<HearingEnemyFSM*>(&enemy) && Character::instance) enemy.Alert(HeroPlace());
}

void EnemyFreezeBuff::OnDeath(Component*, IHittable*, float, Vec3) {
    ice.PlayDeathVfx(*enemy_->GetSkinHost());
    if (Character::instance) AudioManager::PlayAtPosition(AudioPlace::Enemy_Crack, HeroPlace());
}

// --- slowed

void EnemySlowBuff::Apply() {
    SceneObject& unit = Owner().Object();
    for (PacedModFSM* module : unit.GetComponents<PacedModFSM>()) module->SlowDown(slowK);
    if (Animator* animator = unit.GetComponent<Animator>()) animator->speed *= slowK;
    if (vfxPrefab)
        vfx_ = Instantiate(*vfxPrefab, &unit, {kZero, LookRotation(kUp, kForward)})
                   .GetComponent<ParticleSystem>();
    if (vfx_) vfx_->Play();
    if (Damageable* damageable = unit.GetComponent<Damageable>())
        damageable->EventDeath.Add<&EnemySlowBuff::OnDeath>(this);
}

void EnemySlowBuff::ReverseApply() {
    SceneObject& unit = Owner().Object();
    // Other code may change the enemy's speed from now on, so his death must not reset it.
    if (Damageable* damageable = unit.GetComponent<Damageable>())
        damageable->EventDeath.Remove<&EnemySlowBuff::OnDeath>(this);
    if (std::exchange(reversed_, true)) return;
    if (Animator* animator = unit.GetComponent<Animator>()) animator->speed = 1;
    for (PacedModFSM* module : unit.GetComponents<PacedModFSM>()) module->ResetSlowness();
    if (vfx_) vfx_->Stop();
}

}  // namespace game
