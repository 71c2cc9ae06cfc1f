#pragma once
#include <array>
#include <vector>

#include "engine/routines/routine.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
class Animator;
class Component;
class NavigationAgent;
}  // namespace engine

namespace game {

class EnemyFSM;
class EnemyRagdoll;

// Lets an enemy run in circles around the place where he is.
class EnemyRunInCircle final : public Tracked {
public:
    static constexpr int CirclePoints = 12;
    using Ring = std::array<Vec3, CirclePoints>;

    // `host` is a component of the enemy who is to run; the run ends with it.
    EnemyRunInCircle(Component& host, NavigationAgent& agent, Animator* animator, float circleRadius,
                     float runSpeed);
    ~EnemyRunInCircle() override { runRoutine_.Stop(); }
    void StartRun();
    void StopRun();

private:
    static Ring GetRunPositionsOnNavMesh(Vec3 center, float circleRadius);
    Routine RunOnCircle();

    Ref<Component> component_;
    Ref<NavigationAgent> navMeshAgent_;
    Ref<Animator> animator_;
    Ring positions_;
    float runSpeed_;
    RoutineHandle runRoutine_;
};

// Shrinks the enemy whom it hits. He runs in circles until the hero steps on him, or until his time is up.
class ReduceEnemyModificationSO final : public WeaponModificationSO {
public:
    float damage = 1;  // to enemies who are too tough to shrink
    float enemyScaleMultiplayer = 0.5f;
    float timeToDeath = 18;            // seconds
    float minDistanceToPlayer = 0.7f;  // metres from the enemy at which the hero steps on him
    float runCircleRadius = 0.5f;      // metres
    float runCircleSpeed = 2;          // metres a second

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    bool IsTooTough(const EnemyFSM& enemy) const;
    void MakeEnemySmall(EnemyFSM& enemy, Vec3 direction);
    Routine DeathRoutine(EnemyFSM& enemy);
    bool HasHeroAt(const EnemyFSM& enemy) const;  // whether the hero is near enough to step on the enemy
    static void SmashEnemy(EnemyRagdoll& ragdoll);

    std::vector<Ref<EnemyFSM>> hittedEnemies_;  // the shrunk enemies, whom further hits don't hurt
};

}  // namespace game
