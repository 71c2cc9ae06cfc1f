#pragma once
#include "game/character/held_weapon.h"
#include "game/weapons/player_projectiles/boomerang.h"
#include "support/armed_hero_test.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game {

// A hero without a weapon, whose projectiles the test throws itself.
class ThrowerTest : public ArmedHeroTest {
protected:
    static constexpr Vec3 kHand{0, 1, 0.3f};

    ThrowerTest() { HeldWeapon::canSlice = false; }

    // Throws as a weapon does, which also marks the enemies whom the projectile will kill.
    template <typename Kind = PlayerProjectile>
    Kind& Throw(const Template& source, const std::vector<EnemyFSM*>& targets) {
        Kind& shot = Make<Kind>(source);
        for (EnemyFSM* target : targets) EnemyCollection::instance->AddToAlmostKilled(*target);
        shot.LaunchToTarget(kHand, targets.front(), 10);
        if (targets.size() > 1) shot.SetTargets({targets.begin(), targets.end()});
        return shot;
    }
    template <typename Kind = PlayerProjectile>
    Kind& ThrowAlong(const Template& source, Vec3 direction, Vec3 from = kHand) {
        Kind& shot = Make<Kind>(source);
        shot.LaunchToDirection(from, direction, nullptr, 10);
        return shot;
    }

    // Adds a guard with a body, as levels have him, who does nothing.
    EnemyFSM& AddGuard(Vec3 place, const std::string& kind = "enemy_johnny", float health = 1) {
        SceneObject& object = Instantiate(FindEnemyKind(kind)->prefab, nullptr, {place});
        auto& enemy = *object.GetComponent<EnemyFSM>();
        EnemyFSM* const added[] = {&enemy};
        EnemyCollection::AddEnemies(added);
        world.Tick(2);
        enemy.GetDamageable().SetHealth(health);
        enemy.Stun(HitType::Indirect, kUp);
        return enemy;
    }

    static bool IsMarked(const EnemyFSM& enemy) { return EnemyCollection::instance->IsAlmostKilled(enemy); }

private:
    template <typename Kind>
    Kind& Make(const Template& source) {
        Kind& shot = *Instantiate(source).GetComponent<Kind>();
        shot.SetTargetRoleMask(UnitRole::Enemy);
        return shot;
    }
};

}  // namespace game
