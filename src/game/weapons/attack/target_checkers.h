#pragma once
#include <memory>

#include "game/weapons/attack/weapon_parts.h"

namespace game {

// A way to choose the target, which an upgrade may put into a weapon in place of the usual one.
class WeaponTargeting : public Tracked {
public:
    virtual void Init() {}
    virtual IHittable* FindEnemy(Vec3 fromPosition, float maxDistance) = 0;
    virtual float GetAttackDistanceCoefficient() const = 0;
    virtual float GetTargetingDelayCoefficient() const = 0;
    virtual float GetHitDelayCoefficient() const = 0;
};

// Also finds enemies behind walls; there the weapon reaches less far and takes longer to hit.
class ThroughWallsTargeting final : public WeaponTargeting {
public:
    float targetingTimeMultK = 1;
    float hitTimeMultK = 2;
    float attackDistanceReduceK = 1.8f;  // the reach is divided by it

    void Init() override { walledIn_ = false; }
    IHittable* FindEnemy(Vec3 fromPosition, float maxDistance) override;
    float GetAttackDistanceCoefficient() const override { return walledIn_ ? 1 / attackDistanceReduceK : 1; }
    float GetTargetingDelayCoefficient() const override { return walledIn_ ? targetingTimeMultK : 1; }
    float GetHitDelayCoefficient() const override { return walledIn_ ? hitTimeMultK : 1; }

private:
    bool walledIn_ = false;  // whether the enemy found last is behind a wall
};

// The setting that carries a WeaponTargeting; all weapons with the same upgrade share it.
struct WeaponTargetingSO : Tracked {
    std::unique_ptr<WeaponTargeting> targeting;
};

// Attacks the nearest enemy, or other target such as a barrel, that no wall hides from the hero. The reach
// grows by the distance that the hero could run until the hit.
class WeaponTargetCheckerBasic : public IWeaponTargetChecker {
public:
    const WeaponTargetingSO* weaponTargetingMod = nullptr;
    float attackDistance = 2;  // metres
    // In modes where magnetic weapons don't pull the hero to zombies, a melee weapon only attacks zombies in
    // front of him.
    float startAttackDistanceForNonMagnetic = 2;
    float startAttackAngleForNonMagnetic = 120;  // degrees, the full opening

    float MaxAttackDistance() const override { return attackDistance; }
    void Init() override;
    IHittable* FindPotentialTarget(Vec3 fromPosition) override;
    bool CanAttack(IHittable& target, HitType hitType, Vec3 myPosition, float attackDelay) const override;
    float GetDistance(float attackDelay) const override;
    float GetTargetingDelayCoefficient() const override;
    float GetHitDelayCoefficient() const override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    WeaponTargeting* Targeting() const;  // null: the usual way to choose
};

// Attacks enemies even when a shield or something else protects them.
class WeaponTargetCheckerAlwaysHit final : public WeaponTargetCheckerBasic {
public:
    bool CanAttack(IHittable& target, HitType hitType, Vec3 myPosition, float attackDelay) const override;
};

}  // namespace game
