#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class EnemyFSM;
class IHittable;
class SlicedEnemy;
struct FigureLook;

// Keeps a hidden copy in pieces of every enemy that can be cut apart, and puts it in his place when a blade
// kills him: a death only moves and throws what is there already.
class SlicedEnemiesController final : public SingletonMono<SlicedEnemiesController> {
public:
    static inline Event<EnemyFSM&> EventSlicedEnemy;  // his pieces are flying

    // Makes the pieces of somebody who looks so, with a SlicedEnemy on the object.
    std::function<void(SceneObject&, const FigureLook&, bool bleeds)> buildPieces;
    float chanceToSlice = 1;
    std::function<bool(const EnemyFSM&)> isRotten;  // whom anything cuts apart, and not only blades
    std::function<bool()> isFirstLevel;             // there everybody is prepared, whatever the hero holds

    // The middles of the halves; empty for one who has no copy.
    static std::vector<SceneObject*> GetSlicedParts(const EnemyFSM& enemy);
    static SlicedEnemy* TryGetSlicedEnemy(const EnemyFSM& enemy);  // null when he has none
    // The copy is the caller's from now on.
    static void StopSlicedEnemyTracking(EnemyFSM& enemy);

    void InitSlicedEnemyIfNeeded(EnemyFSM& enemy);
    bool CanSliceEnemy(const Component* source, const EnemyFSM& enemy) const;
    // Somebody has put on his clothes: the pieces look like this.
    static void SetNakedIfPossible(EnemyFSM& enemy, const FigureLook& look);

    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void ReplaceWithSlicedEnemy(EnemyFSM& enemy, SlicedEnemy& pieces, Vec3 sliceImpulse);
    static Vec3 CalculateSliceImpulse(const Component* source, const EnemyFSM& enemy, Vec3 hitImpulse);

    struct Copy {
        Ref<const EnemyFSM> of;  // none: he is gone, and another may have taken his place in memory
        Ref<SlicedEnemy> pieces;
    };
    std::map<const EnemyFSM*, Copy> slicedEnemies_;
};

}  // namespace game
