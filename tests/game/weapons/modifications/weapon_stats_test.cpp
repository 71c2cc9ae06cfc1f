#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/sequencers.h"
#include "support/thrower_test.h"
#include "templates/weapons/modifications/weapon_modifications.h"

namespace game {
namespace {

class WeaponStatsTest : public ThrowerTest {};

TEST_F(WeaponStatsTest, TheLaterValueCountsForTheWeapon) {
    WeaponGameplayController& weapon = Take("weapon_knives");
    modifications::Stats({{WeaponModifyType::BulletsPerShot, 2},
                          {WeaponModifyType::BulletsPerShot, 5},
                          {WeaponModifyType::AttackDelay, 0.4f},
                          {ProjectileModifyType::WallBounceN, 3}})
        ->OnUpgradeApply(weapon);
    EXPECT_EQ(dynamic_cast<WeaponMultipleAttackSequencer&>(*weapon.attacker.attackSequencer).bulletsPerShot,
              5);
    EXPECT_EQ(weapon.attacker.attackDelay, 0.4f);
}

TEST_F(WeaponStatsTest, EachProjectileIsChangedAfterItsLaunch) {
    WeaponGameplayController& weapon = Take("weapon_knives");
    const auto faster = modifications::Stats(
        {{ProjectileModifyType::FlightSpeed, 40.0f}, {WeaponModifyType::AttackDelay, 9.0f}});
    const float delay = weapon.attacker.attackDelay;
    PlayerProjectile& knife = ThrowAlong(kKnife, kForward);
    faster->OnProjectileLaunch(weapon, &knife);
    EXPECT_EQ(knife.FlightSpeed, 40);
    EXPECT_EQ(weapon.attacker.attackDelay, delay);
    EXPECT_NE(ThrowAlong(kKnife, kForward).FlightSpeed, 40);
    faster->OnProjectileLaunch(weapon, nullptr);
}

TEST_F(WeaponStatsTest, RefusesValuesOfAnotherKind) {
    EXPECT_THROW(modifications::Stats({{WeaponModifyType::AttackDelay, 1}}), Error);
    EXPECT_THROW(modifications::Stats({{ProjectileModifyType::WallBounceN, 1.5f}}), Error);
    EXPECT_THROW(WeaponStatsModSO::GetDataTypeForWeaponModify(static_cast<WeaponModifyType>(19)), Error);
    EXPECT_THROW(WeaponStatsModSO::GetDataTypeForProjectileModify(static_cast<ProjectileModifyType>(-1)),
                 Error);
}

}  // namespace
}  // namespace game
