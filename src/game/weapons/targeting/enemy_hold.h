#pragma once
#include "game/enemies/brain/enemy_collection.h"

namespace game {

// Keeps an enemy's body in the level for as long as this lives: whoever works on him may kill him.
class EnemyHold {
public:
    explicit EnemyHold(EnemyFSM& enemy) : enemy_(&enemy) { EnemyCollection::RetainEnemy(enemy); }
    EnemyHold(const EnemyHold&) = delete;
    EnemyHold& operator=(const EnemyHold&) = delete;
    ~EnemyHold() {
        if (enemy_ && EnemyCollection::instance) EnemyCollection::ReleaseEnemy(*enemy_);
    }

private:
    Ref<EnemyFSM> enemy_;
};

// While a blow is on its way to an enemy, the automatic attack turns to the next.
class EnemyClaim {
public:
    explicit EnemyClaim(EnemyFSM* enemy) : enemy_(enemy) {
        if (enemy) EnemyCollection::instance->AddToAlmostKilled(*enemy);
    }
    EnemyClaim(const EnemyClaim&) = delete;
    EnemyClaim& operator=(const EnemyClaim&) = delete;
    ~EnemyClaim() {
        if (EnemyCollection::instance) EnemyCollection::instance->DeleteFromAlmostKilled(enemy_.Get());
    }

private:
    Ref<EnemyFSM> enemy_;
};

}  // namespace game
