#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace game {

struct WeaponAttackSequencerUtil {
    // Whether the target is still there.
    static bool CanTargetBeAttacked(const IHittable* target);
};

// One shot at the target.
class WeaponSingleAttackSequencer final : public IWeaponAttackSequencer {
public:
    Routine AttackRoutine(Vec3 weaponPosition, InterfaceRef<IHittable> target) override;
};

// Several shots of several bullets each. One bullet is aimed at the target, the others in the directions of
// the spread.
class WeaponMultipleAttackSequencer final : public IWeaponAttackSequencer {
public:
    int shotsPerAttack = 1;
    int bulletsPerShot = 1;
    SpreadStyle attackSpreadStyle = SpreadStyle::Fan;
    SpreadStyle shotSpreadStyle = SpreadStyle::Fan;
    float attackSpreadAngle = 0;  // degrees over which the shots of an attack are spread
    float shotSpreadAngle = 0;    // degrees over which the bullets of one shot are spread
    float timeBetweenShots = 0;   // seconds; also after the last one

    bool IsMultipleAttack() const { return shotsPerAttack > 1; }
    bool IsMultipleShot() const { return bulletsPerShot > 1; }

    Routine AttackRoutine(Vec3 weaponPosition, InterfaceRef<IHittable> target) override;
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value) override;

private:
    void ShootAllShots(IHittable* target, float angle);
};

}  // namespace game
