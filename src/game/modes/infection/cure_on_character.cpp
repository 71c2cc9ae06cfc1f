#include "game/modes/infection/cure_on_character.h"

#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/level_content/props/carry_position.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"

namespace game {

void CureOnCharacter::OnStarted() {
    const CarryPosition* place = Object().GetComponentInChildren<CarryPosition>();
    carryingPos_ = place ? &place->Object() : &Object();
}

void CureOnCharacter::OnFrame() {
    if (hasCure_ && IsAttacking()) DropCure();
}

bool CureOnCharacter::IsAttacking() {
    const WeaponGameplayController* weapon =
        AttackerModule::instance ? AttackerModule::instance->Weapon() : nullptr;
    return weapon && weapon->attacker.IsAttackSequenceStarted();
}

bool CureOnCharacter::TakeCure(CurePickup& cure) {
    if (hasCure_ || IsAttacking()) return false;
    cure_ = &cure;
    cure.Object().SetParent(carryingPos_.Get(), false);
    cure.Object().SetLocalPosition(kZero);
    cure.Object().SetLocalRotation(kNoRotation);
    SetCarrying(true);
    return true;
}

void CureOnCharacter::SetCarrying(bool carrying) {
    hasCure_ = carrying;
    const Character& hero = *Character::instance;
    hero.SkinHost().PutWeaponAway(carrying);
    hero.Animations().SetCarryState(carrying);
    EventCureStateUpdated(carrying);
}

void CureOnCharacter::SetNoCure() { SetCarrying(false); }

void CureOnCharacter::SpendCure() {
    if (!hasCure_) return;
    SetNoCure();
    cure_->Object().SetActive(false);
}

void CureOnCharacter::DropCure() {
    if (!hasCure_) return;
    SetNoCure();
    cure_->DropCure();
}

}  // namespace game
