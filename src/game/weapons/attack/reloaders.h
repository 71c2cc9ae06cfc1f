#pragma once
#include "engine/core/ref.h"
#include "game/weapons/attack/weapon_parts.h"

namespace game {

class PlayerProjectileBoomerang;

class WeaponReloaderBasic : public IWeaponReloader {
public:
    bool IsReady() const override { return isReady_; }
    void StartReload() override;

protected:
    void EndReload();

    bool isReady_ = false;
    float attackTimer_ = 0;  // seconds since the reload began
};

// A weapon with the same pause after every attack.
class WeaponReloaderWithCD final : public WeaponReloaderBasic {
public:
    float attackCooldown = 1;  // seconds

    void Init(WeaponAttacker& attacker) override;
    void StartReload() override;
    void ReloadUpdate(float delta) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;
};

// A boomerang: the pause begins when it has come back. One that will not come back counts as caught.
class WeaponReloaderBoomerang final : public WeaponReloaderBasic {
public:
    float cooldownAfterCatched = 0.3f;  // seconds

    void Init(WeaponAttacker& attacker) override;
    void StartReload() override;
    void ReloadUpdate(float delta) override;

private:
    void OnProjectileLaunched(PlayerProjectile* projectile);
    void OnReturned(PlayerProjectileBoomerang*) { OnCatch(); }
    void OnCatch();
    bool IsLost() const;

    Ref<PlayerProjectileBoomerang> flying_;
    bool attacking_ = false;  // the attack is not over, so the boomerang may still be thrown
    bool catched_ = true;
};

// Some quick strikes, then a long pause. If the hero waits too long between two strikes, the pause comes
// early, except before the last strike.
class WeaponReloaderTwoKatanas final : public WeaponReloaderBasic {
public:
    float cooldownFast = 0.25f;  // seconds
    float cooldownSlow = 1;
    int maxTargets = 3;  // strikes before the long pause

    void Init(WeaponAttacker& attacker) override { isReady_ = true; }
    void ReloadUpdate(float delta) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    int targetsN_ = 0;  // quick reloads since the long pause; maxTargets in a pause that came early
};

}  // namespace game
