#pragma once
#include "game/character/player_target_unit.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "support/hero_test.h"
#include "templates/enemies/enemy_kinds.h"

namespace game {

// A hero on an endless floor, and whoever he shall meet there.
class EnemyTest : public HeroTest {
protected:
    EnemyTest() { UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance); }

    SceneObject& Place(const EnemyKind& kind, Vec3 place, float yaw = 180) {
        SceneObject& object = Instantiate(kind.prefab, nullptr, {place, Yaw(yaw)});
        if (EnemyFSM* enemy = object.GetComponent<EnemyFSM>()) EnemyCollection::AddEnemies({{enemy}});
        return object;
    }
    EnemyFSM& Add(const std::string& kind, Vec3 place, float yaw = 180) {
        return *Place(*FindEnemyKind(kind), place, yaw).GetComponent<EnemyFSM>();
    }
    // As a blow of the hero from where he stands.
    void Strike(EnemyFSM& enemy, float damage = 1, HitType type = HitType::Melee) {
        const Vec3 push = Normalized(enemy.Position() - hero.Position()) * 8.0f;
        enemy.GetHit(type, hero.GetComponent<PlayerTargetUnit>(), damage, push);
    }
};

}  // namespace game
