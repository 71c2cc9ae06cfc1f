#pragma once
#include "engine/navigation/navigation.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/modules/patrol.h"
#include "support/hero_test.h"
#include "templates/enemies/enemy_kinds.h"

namespace game {

// A wide floor with the hero in its middle, to which enemies are added as levels have them.
class GuardedFloor : public HeroTest {
protected:
    GuardedFloor() { UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance); }

    SceneObject& Place(const EnemyKind& kind, Vec3 place, float yaw = 0) {
        SceneObject& object = Instantiate(kind.prefab, nullptr, {place, Yaw(yaw)});
        if (EnemyFSM* enemy = object.GetComponent<EnemyFSM>()) EnemyCollection::AddEnemies({{enemy}});
        return object;
    }
    // The enemy looks along `yaw`. Without a way he stands and keeps looking there.
    EnemyFSM& AddEnemy(const std::string& kind, Vec3 place, float yaw = 0, std::vector<Vec3> way = {}) {
        SceneObject& object = Place(*FindEnemyKind(kind), place, yaw);
        if (PatrolModFSM* patrol = object.GetComponent<PatrolModFSM>()) {
            patrol->points = std::move(way);
            patrol->patrolMode = PatrolModFSM::PatrolMode::Patrol;
        }
        return *object.GetComponent<EnemyFSM>();
    }
    EnemyFSM& AddGuard(Vec3 place, float yaw = 0, std::vector<Vec3> way = {}) {
        return AddEnemy("enemy_johnny", place, yaw, std::move(way));
    }

    void PutHero(Vec3 place) { Mover().Body().Teleport(place); }

    // Hits the enemy as a blow of the hero would, from where the hero stands.
    void Strike(EnemyFSM& enemy, float damage = 1, HitType type = HitType::Melee) {
        const Vec3 push = Normalized(enemy.Position() - hero.Position()) * 8.0f;
        enemy.GetHit(type, hero.GetComponent<PlayerTargetUnit>(), damage, push);
    }

    static bool Sees(const EnemyFSM& enemy) { return enemy.GetTargeting()->HasTarget(); }
    static bool Attacks(const EnemyFSM& enemy) { return enemy.Current() == enemy.AttackMod(); }
    static bool Investigates(const EnemyFSM& enemy) { return enemy.Current() == enemy.HearMod(); }
    static bool OnHisRound(const EnemyFSM& enemy) { return enemy.Current() == enemy.MovementMod(); }
    // With a blow that nothing stops.
    static void Kill(EnemyFSM& enemy, Vec3 push = kZero) {
        enemy.GetDamageable().DisableImmunity();
        enemy.GetHit(HitType::UnreflectableDirect, nullptr, enemy.GetDamageable().Health() * 2 + 1, push);
    }
};

}  // namespace game
