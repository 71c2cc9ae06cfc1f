#pragma once
#include "support/thrower_test.h"
#include "templates/weapons/modifications/weapon_modifications.h"

namespace game {

// What the hit of an upgraded weapon does to an enemy and to those around him. They face the hero, but don't
// notice him. The projectile itself does no damage, so that only the upgrade's effect is seen.
class UpgradesTest : public ThrowerTest {
protected:
    using Modification = modifications::Modification;
    static constexpr float kTough = 9;  // health of an enemy who is to survive
    static constexpr Vec3 kPlace{0, 0, -4}, kBeside = kPlace + kRight * 1.3f;

    UpgradesTest() {
        Pass(0.3f);
        AttackerModule::instance->SetPaused(true);
    }

    // The numbers of an upgrade, by which a test knows when and how far it acts.
    template <typename Kind>
    static Kind& SettingsOf(const Modification& upgrade) {
        return dynamic_cast<Kind&>(*upgrade);
    }
    EnemyFSM& AddAwake(Vec3 place, const std::string& kind = "enemy_johnny", float health = kTough) {
        EnemyFSM& enemy = AddGuard(place, kind, health);
        enemy.GetDamageable().criticalDamage = Damageable::CriticalDamage::None;
        enemy.Unstun();
        return enemy;
    }
    // A projectile that has flown to this place from the hero.
    PlayerProjectile& AddShot(Vec3 place) {
        const Vec3 way = Normalized(place - hero.Position());
        SceneObject& object = Instantiate(kKnife, nullptr, {place - way * 0.3f + kUp});
        PlayerProjectile& shot = *object.GetComponent<PlayerProjectile>();
        shot.SetConstantFlightDirection(way);
        shot.SetTargetRoleMask(UnitRole::Enemy);
        return shot;
    }
    PlayerProjectile& Strike(const Modification& upgrade, EnemyFSM& enemy) {
        kept_.push_back(upgrade);
        upgrade->OnUpgradeApply(weapon);
        PlayerProjectile& shot = AddShot(enemy.Position());
        upgrade->OnHit(weapon, &shot, &enemy);
        return shot;
    }
    void Kill(EnemyFSM& enemy) {
        enemy.GetDamageable().DisableImmunity();
        enemy.GetHit(HitType::UnreflectableDirect, nullptr, 100, kZero);
    }

    static float Health(const EnemyFSM& enemy) { return std::max(enemy.GetDamageable().Health(), 0.0f); }
    float FromHero(const EnemyFSM& enemy) { return glm::distance(enemy.Position(), hero.Position()); }

    WeaponGameplayController& weapon = Take("weapon_pistol");

private:
    std::vector<Modification> kept_;  // some go on working after the hit
};

}  // namespace game
