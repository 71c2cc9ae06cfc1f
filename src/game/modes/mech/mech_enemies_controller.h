#pragma once
#include <map>
#include <set>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/targets.h"

namespace engine {
struct Template;
}

namespace game {

class Character;
class MechEnemy;
class MechEnemyTarget;
class MechShootingStart;
class UnitsManager;
struct MechEnemyUpdateContext;
struct MechHijackConfig;

struct MechEnemyHit {
    MechEnemyTarget& Target;
    Component* Source = nullptr;
    float Damage = 0;
    Vec3 Impulse{0};
};

// Makes an enemy on the course a target for the mech's shots.
class MechEnemyTarget final : public Component, public Unit {
public:
    static MechEnemyTarget& AddTo(MechEnemy& enemy);

    Event<const MechEnemyHit&> EventHit;

    Vec3 Position() const override;
    UnitRole Role() const override { return UnitRole::Enemy; }
    bool IsTargetable() const override { return !isDead_; }
    SceneObject& HitBone() const override { return *hitBone_; }
    void TakeHit(const Hit& hit) override { EventHit({*this, hit.source, hit.damage, hit.impulse}); }
    void SetDead(Component* source, float damageAmount, Vec3 impulse);

private:
    Ref<SceneObject> hitBone_;
    bool isDead_ = false;
};

// Keeps the time until each enemy of the course fires next.
class MechEnemyCooldownService {
public:
    float GetOrDefault(const MechEnemy& enemy) const;  // seconds
    bool TryElapse(const MechEnemy& enemy, float deltaTime);
    void Reset(const MechEnemy& enemy);

private:
    std::map<const MechEnemy*, float> cooldownStorage_;
    std::map<const MechEnemy*, int> resetCountStorage_;  // shots fired in the current batch
};

// Keeps the health of each enemy of the course.
class MechEnemyDamageService final : public Tracked {
public:
    MechEnemyDamageService(const Template& hitFxPrefab, UnitsManager& unitsManager)
        : hitFxPrefab_(hitFxPrefab), unitsManager_(unitsManager) {}

    void Register(MechEnemy& enemy);
    void Unregister(const MechEnemy& enemy);
    bool IsAlive(const MechEnemy& enemy) const;
    bool TryFindTarget(const MechEnemy& enemy, MechEnemyTarget*& target) const;
    void PlayHitFxIfPossible(const MechEnemy& enemy, Vec3 hitPosition) const;

private:
    struct Entry {
        MechEnemyTarget* target;
        MechEnemy* enemy;
        float hp;
    };
    const Entry* Find(const MechEnemy& enemy) const;
    void Target_OnHit(const MechEnemyHit& hit);

    const Template& hitFxPrefab_;
    UnitsManager& unitsManager_;
    std::vector<Entry> targets_;
};

// Wakes the enemies of the course as the mech comes near, lets them fire, and wrecks those without health.
class MechEnemiesController final : public Tracked {
public:
    MechEnemiesController(Character& player, const Template& hitFxPrefab, const MechHijackConfig& config,
                          const MechShootingStart& start, UnitsManager& unitsManager);

    void Init();
    void Run();
    void Stop();

    static bool IsInForwardDistanceRange(Vec3 from, Vec3 to, float minDistance, float maxDistance);

private:
    Routine Update();
    void UpdateEnemiesNearby();
    void BreakTheDead();
    bool ShouldUpdateEnemy(const MechEnemy& enemy, Vec3 playerPosition) const;
    bool IsInShootingExtent(Vec3 position, float extraExtent) const;
    bool IsEnemyFarEnoughFromPlayerForShot(Vec3 enemyPosition, Vec3 playerPosition) const;
    MechEnemyUpdateContext CreateEnemyUpdateContext(Vec3 playerPosition, float deltaTime) const;
    void UpdateEnemy(MechEnemy& enemy, Vec3 playerPosition, float deltaTime);
    bool TryBreakEnemyByDamage(MechEnemy& enemy);
    void BreakEnemy(MechEnemy& enemy);
    void Enemy_OnPlayerTriggerEntered(MechEnemy& sender);
    void Forget(const MechEnemy& enemy);

    Character& player_;
    const MechHijackConfig& config_;
    const MechShootingStart& shootingStart_;
    MechEnemyCooldownService cooldownService_;
    MechEnemyDamageService damageService_;
    std::vector<Ref<MechEnemy>> aliveEnemies_;
    std::set<const MechEnemy*> updatingEnemies_;
    RoutineHandle runRoutine_;
};

}  // namespace game
