#pragma once
#include <span>
#include <vector>

#include "engine/physics/layers.h"
#include "game/base/singletons.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

// Knows the enemies of the level, dead ones too, and passes on what happens to any of them.
class EnemyCollection final : public SingletonMono<EnemyCollection> {
public:
    LayerMask blockedMask = masks::kWalls;  // what hides an enemy from the queries

    Event<EnemyFSM&> EventPreHit;  // an attack on him begins
    Event<EnemyFSM&> EventEnemyDamage;
    Event<EnemyFSM&> EventEnemyKill;
    static inline Event<EnemyFSM&> EventNewEnemyAdded;

    void OnCreated() override;

    static const std::vector<Ref<EnemyFSM>>& AllEnemies();
    static void AddEnemies(std::span<EnemyFSM* const> enemies);  // each once
    static void RemoveEnemies(std::span<EnemyFSM* const> enemies);

    // The nearest that can be targeted and is not behind a wall; null when there is none.
    EnemyFSM* GetNearest(Vec3 from) const;
    int GetEnemiesLeft() const;

    void RaisePrehitEvent(EnemyFSM& enemy) { EventPreHit(enemy); }
    void RaiseDamageEvent(EnemyFSM& enemy) { EventEnemyDamage(enemy); }
    void RaiseKillEvent(EnemyFSM& enemy) { EventEnemyKill(enemy); }

private:
    std::vector<Ref<EnemyFSM>> allEnemies_;
};

}  // namespace game
