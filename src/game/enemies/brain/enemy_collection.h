#pragma once
#include <span>
#include <vector>

#include "engine/physics/layers.h"
#include "game/base/retain_counter.h"
#include "game/base/singletons.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

// Knows the enemies of the level, dead ones too, and passes on what happens to any of them. It also knows
// everything else that the hero may attack.
class EnemyCollection final : public SingletonMono<EnemyCollection> {
public:
    LayerMask blockedMask = masks::kWalls;  // what hides an enemy from the queries

    Event<EnemyFSM&> EventPreHit;  // an attack on the enemy begins
    Event<EnemyFSM&> EventEnemyDamage;
    Event<EnemyFSM&> EventEnemyKill;
    Event<EnemyFSM&> EventEnemyKillCleanup;  // after EventEnemyKill and the enemy's own death event
    static inline Event<EnemyFSM&> EventNewEnemyAdded;

    void OnCreated() override;
    void OnStarted() override;

    static const std::vector<Ref<EnemyFSM>>& AllEnemies();  // contains null for a destroyed enemy
    static const std::vector<InterfaceRef<IHittable>>& AllTargetables();
    static void AddEnemies(std::span<EnemyFSM* const> enemies);  // adds each enemy only once
    static void RemoveEnemies(std::span<EnemyFSM* const> enemies);
    // The enemy has changed sides, but GetEnemiesLeft still counts him.
    static void AddNonEnemy(EnemyFSM& converted);
    void DestroyEnemyFsm(EnemyFSM& enemy);  // destroys only the component; the object stays

    // --- An enemy's object is destroyed when the last holder releases it. The level itself holds each enemy
    // once.
    static void RetainEnemy(EnemyFSM& enemy);
    static void ReleaseEnemy(EnemyFSM& enemy);
    static bool IsRetained(const EnemyFSM& enemy);

    // --- other things that the hero attacks, such as explosive barrels
    static void AddLevelTarget(IHittable& target);
    static void RemoveLevelTarget(IHittable& target);

    // --- the nearest enemy that can be targeted, or null. These two skip everything behind walls.
    EnemyFSM* GetNearest(Vec3 from) const;
    IHittable* GetNearestWithLevelTargets(Vec3 from) const;
    // Also finds enemies behind walls; `walledIn` tells whether the nearest is.
    EnemyFSM* GetNearestWithoutOcclusion(Vec3 from, bool& walledIn) const;

    // --- all units within a radius, in the order in which they were added; `withObstacles` leaves out those
    // behind walls
    std::vector<EnemyFSM*> GetEnemies(Vec3 source, float radius, bool withObstacles, bool enabledOnly) const;
    void GetEnemies(Vec3 source, float radius, bool withObstacles, bool enabledOnly,
                    std::vector<EnemyFSM*>& into) const;
    std::vector<IHittable*> GetTargetables(Vec3 source, float radius, bool withObstacles,
                                           bool enabledOnly) const;
    int GetEnemiesLeft() const;

    // --- enemies whom the queries for the nearest leave out, mostly because a hit is on its way to them
    void AddToAlmostKilled(EnemyFSM& enemy);
    bool IsAlmostKilled(const EnemyFSM& enemy) const;
    void DeleteFromAlmostKilled(const EnemyFSM* enemy);  // null does nothing

    // --- corpses that an enemy or a camera has found
    void AddToBodySeen(EnemyRagdoll& body);
    bool IsBodySeen(const EnemyRagdoll& body) const;

    void SetBlockedMask(LayerMask mask) { blockedMask = mask; }
    void SetEnemiesAnimatorEnabled(bool enabled);  // only living enemies
    void SetEnemiesAnimatorSpeed(float speed);
    void ShowCones(bool show);
    void KillAll();

    void RaisePrehitEvent(EnemyFSM& enemy) { EventPreHit(enemy); }
    void RaiseDamageEvent(EnemyFSM& enemy) { EventEnemyDamage(enemy); }
    void RaiseKillEvent(EnemyFSM& enemy) { EventEnemyKill(enemy); }
    void RaiseKillCleanupEvent(EnemyFSM& enemy) { EventEnemyKillCleanup(enemy); }

private:
    bool WallBetween(Vec3 from, Vec3 way, float distance) const;
    template <typename Accept>
    EnemyFSM* FindNearest(Vec3 from, Accept accept) const;
    template <typename Unit>
    void Collect(const auto& units, Vec3 source, float radius, bool withObstacles, bool enabledOnly,
                 std::vector<Unit*>& into) const;
    template <typename Do>
    void ForLivingAnimators(Do action) const;
    void AddTargetable(IHittable& target);

    RetainCounter<const EnemyFSM*> retainCounter_;
    std::vector<Ref<EnemyFSM>> allEnemies_;
    std::vector<Ref<EnemyFSM>> nonEnemies_;
    std::vector<Ref<EnemyFSM>> almostKilled_;
    std::vector<Ref<EnemyRagdoll>> bodySeen_;
    std::vector<InterfaceRef<IHittable>> levelTargets_;
    std::vector<InterfaceRef<IHittable>> allTargetables_;
};

}  // namespace game
