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
// kills him. So nothing has to be built in the tick of his death.
class SlicedEnemiesController final : public SingletonMono<SlicedEnemiesController> {
public:
    static inline Event<EnemyFSM&> EventSlicedEnemy;  // an enemy was cut apart, and his pieces fly

    // Builds the pieces of an enemy with this look, and a SlicedEnemy, on the object.
    std::function<void(SceneObject&, const FigureLook&, bool bleeds)> buildPieces;
    float chanceToSlice = 1;
    std::function<bool(const EnemyFSM&)> isRotten;  // enemies whom most weapons cut apart, not only blades
    std::function<bool()> isFirstLevel;  // there every enemy gets a copy, whatever weapon the hero holds

    // The root bones of the copy's two halves; empty for an enemy without a copy.
    static std::vector<SceneObject*> GetSlicedParts(const EnemyFSM& enemy);
    static SlicedEnemy* TryGetSlicedEnemy(const EnemyFSM& enemy);  // null for an enemy without a copy
    // Forgets the enemy's copy, which the caller owns from now on.
    static void StopSlicedEnemyTracking(EnemyFSM& enemy);

    void InitSlicedEnemyIfNeeded(EnemyFSM& enemy);
    bool CanSliceEnemy(const Component* source, const EnemyFSM& enemy) const;
    // Gives the enemy's pieces this look, after the hero has taken his clothes as a disguise.
    static void SetNakedIfPossible(EnemyFSM& enemy, const FigureLook& look);

    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void ReplaceWithSlicedEnemy(EnemyFSM& enemy, SlicedEnemy& pieces, Vec3 sliceImpulse);
    static Vec3 CalculateSliceImpulse(const Component* source, const EnemyFSM& enemy, Vec3 hitImpulse);

    struct Copy {
        Ref<const EnemyFSM> of;  // null: the enemy is destroyed, and a new one may have the same address
        Ref<SlicedEnemy> pieces;
    };
    std::map<const EnemyFSM*, Copy> slicedEnemies_;
};

}  // namespace game
