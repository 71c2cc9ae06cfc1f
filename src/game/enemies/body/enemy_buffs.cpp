#include "game/enemies/body/enemy_buffs.h"

#include "engine/animation/animator.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {
namespace {
constexpr float kBurstHeight = 0.5f;      // metres over the hips
constexpr float kTargetableDelay = 0.1f;  // seconds
constexpr float kBurstSeconds = 3;

ParticleSystem* Play(const Template* effect, SceneObject* parent, const Pose& local = {}) {
    if (!effect) return nullptr;
    ParticleSystem* particles = Instantiate(*effect, parent, local).GetComponent<ParticleSystem>();
    if (particles) particles->Play();
    return particles;
}

void ForgetAlmostKilled(EnemyFSM& enemy) {
    if (EnemyCollection::instance) EnemyCollection::instance->DeleteFromAlmostKilled(&enemy);
}
}  // namespace

// --- frozen

void EnemyFreezeBuff::Apply() {
    EnemyFSM* enemy = Owner().GetComponent<EnemyFSM>();
    if (!enemy || enemy->Died() || !enemy->GetSkinHost()) return;
    enemy_ = enemy;
    smoke_ = Play(iceSmokeVfx, &enemy->GetSkinHost()->RootBone().Object());
    PutOnIce();
    ForgetAlmostKilled(*enemy);
    // Others may aim at him while he stands there.
    enemy->Stun(HitType::Projectile, kUp);
    enemy->SetEnabled(true);
    if (EnemyRagdoll* ragdoll = enemy->TryGetRagdoll()) {
        ragdoll->EnableRagdoll(kZero);
        ragdoll->Freeze();
    }
    SingletonTimer::AddTimer(kTargetableDelay, this, [this] {
        if (enemy_ && !worn_.empty()) enemy_->EnableTargetableOverride(true);
    });
    enemy->EventDeath().Add<&EnemyFreezeBuff::OnDeath>(this);
}

void EnemyFreezeBuff::PutOnIce() {
    EnemySkinHost& skin = *enemy_->GetSkinHost();
    if (!worn_.empty() || !frozenMaterial) return;
    const auto freeze = [&](Renderer& renderer) {
        worn_.push_back({&renderer, renderer.SharedMaterial()});
        renderer.SetSharedMaterial(frozenMaterial);
    };
    freeze(skin.BodyRenderer());
    for (MeshRenderer* renderer : skin.GetAllMeshRenderers()) freeze(*renderer);
}

void EnemyFreezeBuff::ReverseApply() {
    if (smoke_) smoke_->Stop();
    if (!enemy_) return;
    enemy_->EventDeath().Remove<&EnemyFreezeBuff::OnDeath>(this);
    if (!enemy_->Died()) Unfreeze();
}

void EnemyFreezeBuff::Unfreeze() {
    EnemyFSM& enemy = *enemy_;
    for (const Worn& worn : std::exchange(worn_, {}))
        if (worn.renderer) worn.renderer->SetSharedMaterial(worn.material);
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
    EnemySkinHost& skin = *enemy_->GetSkinHost();
    PutOnIce();
    skin.BodyRenderer().SetEnabled(false);
    for (ParticleSystem* particles : skin.Object().GetComponentsInChildren<ParticleSystem>())
        particles->Stop();
    const Vec3 place = skin.RootBone().Object().Position() + kUp * kBurstHeight;
    if (ParticleSystem* burst = Play(deathVfx, nullptr, {place, kNoRotation}))
        Destroy(burst->Object(), kBurstSeconds);
    if (Character::instance) AudioManager::PlayAtPosition(AudioPlace::Enemy_Crack, HeroPlace());
}

// --- slowed

void EnemySlowBuff::Apply() {
    SceneObject& unit = Owner().Object();
    for (PacedModFSM* module : unit.GetComponents<PacedModFSM>()) module->SlowDown(slowK);
    if (Animator* animator = unit.GetComponent<Animator>()) animator->speed *= slowK;
    vfx_ = Play(vfxPrefab, &unit, {kZero, LookRotation(kUp, kForward)});
    if (Damageable* damageable = unit.GetComponent<Damageable>()) {
        damageable->EventDeath.Add<&EnemySlowBuff::OnHit>(this);
        damageable->EventDamage.Add<&EnemySlowBuff::OnHit>(this);
    }
}

void EnemySlowBuff::ReverseApply() {
    SceneObject& unit = Owner().Object();
    // From now on his pace is nobody's business here: others may change it.
    if (Damageable* damageable = unit.GetComponent<Damageable>()) {
        damageable->EventDeath.Remove<&EnemySlowBuff::OnHit>(this);
        damageable->EventDamage.Remove<&EnemySlowBuff::OnHit>(this);
    }
    if (std::exchange(reversed_, true)) return;
    if (Animator* animator = unit.GetComponent<Animator>()) animator->speed = 1;
    for (PacedModFSM* module : unit.GetComponents<PacedModFSM>()) module->ResetSlowness();
    if (vfx_) vfx_->Stop();
}

}  // namespace game
