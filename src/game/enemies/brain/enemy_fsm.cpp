#include "game/enemies/brain/enemy_fsm.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/smoke_cover.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/targeting.h"

namespace game {

// --- life

void EnemyFSM::OnCreated() {
    targeting_ = GetComponent<Targeting>();
    movementMod_ = GetComponent<MovementModFSM>();
    hearMod_ = GetComponent<HearAlertModFSM>();
    attackMod_ = GetComponent<AttackModFSM>();
    damageable_ = GetComponent<Damageable>();
    skinHost_ = GetComponent<EnemySkinHost>();
    ragdoll_ = GetComponent<EnemyRagdoll>();
    if (damageable_) {
        damageable_->SetOwner(this);
        damageable_->EventDeath.Add<&EnemyFSM::OnDeath>(this);
        damageable_->EventPostDeath.Add<&EnemyFSM::OnPostDeath>(this);
    }
}

void EnemyFSM::OnStarted() {
    DataAggregator::OnStarted();
    SwitchCurrent(movementMod_.Get());
    damageable_->EventDamage.Add<&EnemyFSM::OnDamage>(this);
}

void EnemyFSM::OnFrame() {
    if (Gameplay::going) Cycle(Time::Delta());
}

// --- the enemy's parts

std::array<ModuleFSM*, 3> EnemyFSM::Modules() const {
    return {attackMod_.Get(), movementMod_.Get(), hearMod_.Get()};
}
Damageable& EnemyFSM::GetDamageable() const { return *damageable_; }
bool EnemyFSM::Died() const { return damageable_ && damageable_->Died(); }
bool EnemyFSM::IsLastHit() const { return damageable_ && damageable_->IsLastHit(); }
bool EnemyFSM::IsAggroed() const { return attackMod_ && attackMod_->IsAggroed(); }

// --- as a unit

Vec3 EnemyFSM::Position() const { return Object().Position(); }
SceneObject& EnemyFSM::HitBone() const { return skinHost_ ? skinHost_->HitBone() : Object(); }
bool EnemyFSM::IsTargetable() const { return !Died() && isTargetable_; }

void EnemyFSM::TakeHit(const Hit& hit) {
    damageable_->GetHit(hit);
    // Weapons don't aim at an enemy while a projectile is on its way to him. If he survives a hit, they may
    // aim at him again.
    if (!Died() && EnemyCollection::instance) EnemyCollection::instance->DeleteFromAlmostKilled(this);
}

void EnemyFSM::EnableTargetableOverride(bool targetable) {
    isTargetable_ = targetable;
    isOverridingTargetable_ = true;
}

// --- what happens to the enemy

void EnemyFSM::Alert(Vec3 position) {
    if (stunned_ || !hearMod_ || IsCurrent(attackMod_.Get())) return;
    if (!IsCurrent(hearMod_.Get())) SwitchCurrent(hearMod_.Get());
    hearMod_->Alert(position);
}

void EnemyFSM::LookForHero() {
    SwitchCurrent(hearMod_.Get());
    hearMod_->Hear(HeroPlace());
}

void EnemyFSM::Stun(HitType, Vec3) {
    if (std::exchange(stunned_, true)) return;
    SetEnabled(false);
    for (ModuleFSM* module : Modules())
        if (module) module->Disable();
    if (targeting_) targeting_->Disable();
}

// Some calls are delayed and come after the enemy's death.
void EnemyFSM::Unstun() {
    if (Died() || !std::exchange(stunned_, false)) return;
    SetEnabled(true);
    for (ModuleFSM* module : Modules())
        if (module) module->Enable();
    if (targeting_) targeting_->Enable();
}

void EnemyFSM::ShowCones(bool active) {
    if (attackMod_) attackMod_->ShowCone(active);
}

void EnemyFSM::OnDamage(Component*, IHittable*, float, Vec3) {
    EnemyCollection::instance->RaiseDamageEvent(*this);
}

void EnemyFSM::OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse) {
    if (targeting_) targeting_->SetEnabled(false);
    if (inSmoke_) SetInSmoke(false);
    if (CanPlayDeathSound()) AudioManager::PlayAtPosition(AudioPlace::Player_Death, Position());
    // A zombie who fought for the hero doesn't count as a kill.
    if (Role() != UnitRole::Player) EnemyCollection::instance->RaiseKillEvent(*this);
    eventDeath_(source, damaged, damage, impulse);
}

void EnemyFSM::OnPostDeath(Component*, IHittable*, float, Vec3) {
    EnemyCollection::instance->RaiseKillCleanupEvent(*this);
    StopHearing();
}

// --- smoke hides an enemy, except while he attacks

void EnemyFSM::SwitchCurrent(ModuleFSM* next) {
    MasterFSM::SwitchCurrent(next);
    const bool attacks = inSmoke_ && IsCurrent(attackMod_.Get());
    if (std::exchange(isVisibleInAttack_, attacks) == attacks) return;
    if (attacks || !SmokeCover::IsVisibleInSmoke(*this)) ShowInSmoke(attacks);
}

void EnemyFSM::SetInSmoke(bool inSmoke) {
    if (!canInteractSmoke_) return;
    if (inSmoke && IsCurrent(attackMod_.Get())) {
        attackMod_->ActivateVisual(false);
        return;
    }
    inSmoke_ = inSmoke;
    isTargetable_ = !inSmoke;
    SetVisible(!inSmoke);
    // OnDeath calls this, too, but a corpse has no marks on the floor.
    if (attackMod_) attackMod_->ActivateVisual(!inSmoke && !Died());
}

void EnemyFSM::ShowInSmoke(bool visible) {
    if (!inSmoke_ || (!visible && IsCurrent(attackMod_.Get()))) return;
    isTargetable_ = visible;
    SetVisible(visible);
}

void EnemyFSM::SetVisible(bool visible) {
    if (skinHost_) skinHost_->SetInSmoke(!visible);
    if (Died()) return;
    if (hearMod_) hearMod_->SetMarkAvailable(visible);
    damageable_->ActivateHealthIndicator(visible);
}

}  // namespace game
