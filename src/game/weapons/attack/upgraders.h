#pragma once
#include <span>
#include <vector>

#include "engine/core/event.h"
#include "game/base/game.h"

namespace game {

class IHittable;
class IWeaponModification;
class PlayerProjectile;
class WeaponAttacker;
class WeaponGameplayController;

// Puts modifications on a weapon and tells them of each launch and each hit, in the order in which they were
// added. The weapon's own modifications are added a moment after it was made.
class WeaponUpgrader : public Tracked {
public:
    std::vector<IWeaponModification*> intrinsicMods;

    Event<WeaponGameplayController&, PlayerProjectile*, IHittable*> TargetHitted;
    Event<WeaponGameplayController&, PlayerProjectile*> ProjectileLaunched;

    void Init(WeaponGameplayController& controller, WeaponAttacker& attacker);
    virtual void UpgradeWith(std::span<IWeaponModification* const> upgrades) = 0;
    virtual void DisableIntrinsicMods() {}

protected:
    void ApplyWeaponModification(IWeaponModification& modification);
    void DropWeaponModification(IWeaponModification& modification);  // what it changed already stays

private:
    void OnLaunch(PlayerProjectile* projectile);
    void OnHit(PlayerProjectile* projectile, IHittable* target);
    void ApplyIntrinsicMods();

    WeaponGameplayController* controller_ = nullptr;
};

// Upgrades are added to the weapon's own modifications, unless one of them disables these in time.
class WeaponModificationUpgrader final : public WeaponUpgrader {
public:
    void UpgradeWith(std::span<IWeaponModification* const> upgrades) override;
    void DisableIntrinsicMods() override { intrinsicMods.clear(); }
    bool Upgraded() const { return upgraded_; }

private:
    bool upgraded_ = false;
};

// Upgrades replace the weapon's own modifications.
class WeaponUpgradeWirthReplace final : public WeaponUpgrader {
public:
    void UpgradeWith(std::span<IWeaponModification* const> upgrades) override;
};

}  // namespace game
