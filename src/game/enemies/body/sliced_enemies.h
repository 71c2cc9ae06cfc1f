#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class EnemyFSM;
class SlicedEnemy;

// Keeps a hidden copy in pieces of every enemy that can be cut apart, and puts it in his place when a blade
// kills him.
class SlicedEnemiesController final : public SingletonMono<SlicedEnemiesController> {
public:
    static inline Event<EnemyFSM&> EventSlicedEnemy;  // his pieces are flying

    // The halves' middles; empty for one who has no copy.
    static std::vector<SceneObject*> GetSlicedParts(const EnemyFSM& enemy) { return {}; }
    static SlicedEnemy* TryGetSlicedEnemy(const EnemyFSM& enemy) { return nullptr; }
    static void StopSlicedEnemyTracking(EnemyFSM& enemy) {}
};

}  // namespace game
