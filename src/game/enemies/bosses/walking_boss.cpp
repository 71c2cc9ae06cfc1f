#include "game/enemies/bosses/walking_boss.h"

#include "engine/scene/scene_object.h"
#include "game/character/held_weapon.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/bosses/walking_boss_attack.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/modules/damage_phases.h"

namespace game {
namespace {

// The chain doesn't count: it pulls the boss near, and there he is pushed back as by any blow.
bool HeroShootsFromAfar() {
    const bool shoots =
        HeldWeapon::hitType == HitType::Projectile || HeldWeapon::hitType == HitType::UnreflectableDirect;
    return shoots && !HeldWeapon::id.empty() && HeldWeapon::id != "weapon_chain";
}

}  // namespace

void WalkingBossFSM::OnStarted() {
    HearingEnemyFSM::OnStarted();
    damagePhase_ = GetComponent<WalkingBossDamagePhaseModFSM>();
    bossAttackMod_ = GetComponent<WalkingBossAttackModFSM>();
    // HearingEnemyFSM has added OnDamage already, so a blow that the boss survives pushes him twice. His
    // numbers are made for that.
    damageable_->EventDamage.Add<&WalkingBossFSM::OnDamage>(this);
    damageable_->EventDeath.Add<&WalkingBossFSM::OnDamage>(this);
}

void WalkingBossFSM::ShowHealth() const {
    IBossable::EventHealthChanged(damageable_->Health(), damageable_->HealthMax());
}

void WalkingBossFSM::OnDamage(Component*, IHittable*, float, Vec3) {
    ShowHealth();
    if (Died()) return;
    if (HeroShootsFromAfar() || !damagePhase_) return GoToHearMode();
    SwitchCurrent(damagePhase_.Get());
    damagePhase_->Hit(HeroPlace());
}

void WalkingBossFSM::GoToHearMode() { LookForHero(); }

void WalkingBossFSM::Cycle(float delta) {
    if (stunned_) return;
    if (IsCurrent(bossAttackMod_.Get())) {
        if (targeting_->HasTarget() || bossAttackMod_->HasStoredTarget())
            bossAttackMod_->Act(delta);
        else
            GoToHearMode();
    } else if (IsCurrent(damagePhase_.Get())) {
        if (damagePhase_->IsFinished())
            GoToHearMode();
        else
            damagePhase_->Act(delta);
    } else {
        HearingEnemyFSM::Cycle(delta);
    }
}

void WalkingBossFSM::Stun(HitType type, Vec3 direction) {
    if (!damageable_->CanBeHit(type, direction)) return;
    HearingEnemyFSM::Stun(type, direction);
    if (bossAttackMod_) bossAttackMod_->SetEnabled(false);
}

void WalkingBossFSM::Unstun() {
    HearingEnemyFSM::Unstun();
    if (bossAttackMod_ && !Died()) bossAttackMod_->SetEnabled(true);
}

}  // namespace game
