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

// Puts modifications on a weapon and tells them of the launches and hits that its attack element reports, in
// the order in which they were added. The weapon's own modifications are added a moment after it was made.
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
    // The weapon's numbers stay as the modification has made them.
    void DropWeaponModification(IWeaponModification& modification);

private:
    void OnLaunch(PlayerProjectile* projectile);
    void OnHit(PlayerProjectile* projectile, IHittable* target);
    void ApplyIntrinsicMods();

    WeaponGameplayController* controller_ = nullptr;
};

// Upgrades are added to the weapon's own modifications. An upgrade can also disable those before they begin.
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
