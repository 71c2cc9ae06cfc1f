#include "game/weapons/attack/attacker_module.h"

#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/level_exit.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_content/hazards/trap_door.h"
#include "game/weapons/attack/symbiont_element.h"
#include "game/weapons/attack/weapon_controller.h"

namespace game {

// The hero doesn't attack while he breaks out of what he leapt into, or falls through a trap door.
void AttackerModule::OnCreated() {
    WeaponSymbiontAttackElement::EventCharacterJumpedOut.Add<&AttackerModule::SetPaused>(this);
    TrapDoor::EventCharacterEntered.Add<&AttackerModule::SetPaused>(this);
}

void AttackerModule::OnStarted() {
    Gameplay::EventFinished.Add<&AttackerModule::OnFinished>(this);
    if (LevelExit::current)
        LevelExit::current->EventPlayerEnterStarted.Add<&AttackerModule::OnFinished>(this);
    if (PlayerStatsHandler* stats = PlayerStatsHandler::instance.Get()) {
        stats->EventDeath.Add<&AttackerModule::OnDeath>(this);
        stats->EventRevive.Add<&AttackerModule::OnRevive>(this);
    }
}

void AttackerModule::SetPaused(bool isPaused) {
    const bool dead = PlayerStatsHandler::instance && PlayerStatsHandler::instance->Dead();
    SetEnabled(!isPaused && !dead && !finished_);
}

void AttackerModule::OnFinished() {
    finished_ = true;
    SetEnabled(false);
}

// The next level's hero begins with empty hands.
void AttackerModule::OnDestroyed() {
    HeldWeapon::id.clear();
    HeldWeapon::canSlice = HeldWeapon::disableZombieSlicing = HeldWeapon::attacking = false;
}

void AttackerModule::SetWeapon(WeaponGameplayController* weapon, const std::string& id) {
    StopAllAttacks();
    weapon_ = weapon;
    HeldWeapon::id = id;
    HeldWeapon::hitType = weapon ? weapon->attacker.GetHitType() : HitType::Melee;
    HeldWeapon::canSlice = weapon && weapon->attacker.canSlice;
    HeldWeapon::disableZombieSlicing = weapon && weapon->attacker.disableZombieSlicing;
    if (weapon) weapon->attacker.AttackStarted.AddOnce<&AttackerModule::OnHit>(this);
    // A blade does not reach through glass, a bullet does.
    if (weapon && EnemyCollection::instance)
        EnemyCollection::instance->SetBlockedMask(weapon->IsRanged() ? masks::kWalls : masks::kWallsAndGlass);
    EventWeaponChanged(weapon);
}

bool AttackerModule::Attacking() const { return weapon_ && weapon_->attacker.IsHitComing(); }

void AttackerModule::StopAllAttacks() {
    if (weapon_) weapon_->StopAllAttacks();
}

void AttackerModule::OnDisabled() {
    StopAllAttacks();
    HeldWeapon::attacking = false;
}

void AttackerModule::OnFrame() {
    HeldWeapon::attacking = Attacking();
    if (!Gameplay::going || !weapon_) return;
    IHittable* target = weapon_->FindPotentialTarget(Object().Position());
    RefreshAttacking(target);
    RefreshMagnetic(target);
}

void AttackerModule::RefreshAttacking(IHittable* target) {
    // While the hero can't move, an attack would be broken off before its hit.
    const bool canStrike = Character::instance && Character::instance->Enabled();
    if (!target || !canStrike || Attacking() || (holdsFire && holdsFire())) return;
    if (!weapon_->CanAttack(*target, Object().Position())) return;
    weapon_->StartAttack(*target);
    if (auto* enemy = dynamic_cast<EnemyFSM*>(target)) EnemyCollection::instance->RaisePrehitEvent(*enemy);
}

void AttackerModule::RefreshMagnetic(IHittable* target) {
    const auto* enemy = dynamic_cast<const EnemyFSM*>(target);
    const bool pulled = enemy && !enemy->Died() && enemy->IsMagnetic() && weapon_ && weapon_->IsMagnetic();
    magnetic.SetValue(pulled ? weapon_->GetMagneticForce(*enemy, Object().Position()) : Vec2(0));
}

}  // namespace game
