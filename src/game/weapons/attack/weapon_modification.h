#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

class IHittable;
class PlayerProjectile;
class WeaponGameplayController;

// Something that changes a weapon or adds to what it does. One modification serves every weapon that has it,
// for as long as the game runs.
class IWeaponModification : public Tracked {
public:
    virtual void OnUpgradeApply(WeaponGameplayController& weapon) = 0;  // once for each weapon
    virtual void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) = 0;
    // `projectile` is null for blows and rays, `target` when a wall has stopped the projectile.
    virtual void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) = 0;
};

}  // namespace game
