#pragma once
#include "game/weapons/attack/weapon_modification.h"

namespace game {

// A modification as upgrade items and weapons carry it: built once, shared by all. It overrides the moments
// it has something to do at.
class WeaponModificationSO : public IWeaponModification {
public:
    void OnUpgradeApply(WeaponGameplayController& weapon) override {}
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override {}
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override {}
};

}  // namespace game
