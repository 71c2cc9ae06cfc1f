#pragma once
#include "game/weapons/attack/weapon_modification.h"

namespace game {

// Base of the modifications that upgrade items and weapons carry: each is built once and shared by all.
// Subclasses override the functions that they need.
class WeaponModificationSO : public IWeaponModification {
public:
    void OnUpgradeApply(WeaponGameplayController& weapon) override {}
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override {}
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override {}
};

}  // namespace game
