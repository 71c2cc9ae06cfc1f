#pragma once
#include "game/enemies/brain/enemy_collection.h"

namespace game {

// Keeps an enemy's object in the level while this exists, for code that may kill him and still needs him.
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

// While this exists, the automatic attack skips an enemy, as a hit is on its way to him.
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
