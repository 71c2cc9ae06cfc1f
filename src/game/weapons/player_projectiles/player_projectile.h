#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "engine/physics/layers.h"
#include "game/core/units/targets.h"
#include "game/projectiles/projectile.h"
#include "game/weapons/stat_types.h"

namespace engine {
class Collider;
class ParticleSystem;
class Renderer;
class Rigidbody;
struct RayHit;
struct Template;
}  // namespace engine

namespace game {

class Breakable;
class EnemyFSM;

// What the hero throws and shoots. Sent at a unit it follows it and hits it alone; sent in a direction it
// hits the first enemy that it touches. After a hit it flies on to the next of its targets, goes through,
// sticks in the body or is spent. Upgrades change its numbers right after the launch.
class PlayerProjectile : public DirectionOrTargetProjectile {
public:
    static constexpr float HitDistance = 0.12f;  // so near its target it has hit it, in units

    // After each hit, and without a unit after a wall stopped it.
    Event<PlayerProjectile*, IHittable*> EventHit;
    Event<PlayerProjectile*, IHittable*> EventCantHit;  // it touched a unit that it spares, and flies on

    // --- how it flies
    float speed = 15;                     // units a second, at launch
    float bulletLifetime = 10000;         // seconds; it goes on while it follows somebody
    Vec3 launchLocAng{0};                 // how the model lies in its direction of flight, in degrees
    float launchScaleIncrease = 1.2f;     // in the hand it is smaller
    Vec3 localRotationSpeed{0};           // of the model, degrees a second
    LayerMask wallsMask = masks::kWalls;  // what stops it
    int wallBounceN = 0;                  // walls it still bounces off
    bool canFail = false;                 // walls stop it also on the way to its target
    bool piercingThroughWalls = false;

    // --- whom it hits
    float damage = 1;
    int bouncesN = 0;          // targets after the first
    float bounceDistance = 5;  // from each to the next, in units
    bool piercingThroughEnemies = false;

    // --- where it ends
    bool stayInWalls = true;  // in bodies too; else it is gone
    float depthInsideEnemies = 0.3f;
    float depthInsideWalls = 0.3f;
    LayerMask enemyBonesMask = 0;  // the parts of a body that it sticks in

    // --- how it looks; all may be none
    Ref<Renderer> visualMR;
    std::vector<Ref<Renderer>> visualMRs;  // where there is more than one; hidden at the end, like it
    Ref<SceneObject> enableOnLaunch, disableOnLaunch;
    Ref<SceneObject> outline;
    const Template* wallCollisionEffect = nullptr;
    Ref<ParticleSystem> enemyCollisionEffect;  // below it; stays behind
    Ref<ParticleSystem> constantEffect;        // in flight
    bool clearConstantEffectOnDeath = false;

    InterfaceRef<IHittable> TargetHittable;  // whom it follows
    Vec3 TargetDirection{0};                 // in which it flew last

    void LaunchToTarget(Vec3 startPos, IHittable* target, float hitImpulse);
    void LaunchToDirection(Vec3 startPos, Vec3 direction, IHittable* avoidToHit, float hitImpulse);
    using DirectionOrTargetProjectile::Launch;
    virtual void Launch(IHittable* target, Vec3 startPos, Vec3 targetDirection, float hitImpulse);

    void SetTarget(IHittable* hittable);
    void SetTarget(SceneObject* target, Vec3 shift) override;  // to a point; follows no unit any more
    void SetTargets(const std::vector<IHittable*>& targets);   // one after the other
    void SetTargetRoleMask(UnitRole mask) { TargetRoleMask = mask; }
    // Raises an error for a stat that this kind does not have, and for a value of the wrong type.
    virtual void ApplyModification(ProjectileModifyType modifyType, const StatValue& data);

    int BouncesN() const { return bouncesN; }
    float BounceDistance() const { return bounceDistance; }
    float BulletLifetime() const { return bulletLifetime; }
    float BulletFlightDistance() const { return bulletLifetime * speed; }

    // Shows an effect that nobody else looks after.
    static void InstantiateWorldFx(const Template& effect, Vec3 position, float duration);

    void OnDisabled() override;

protected:
    void GeneralUpdate(float deltaTime) override;
    void FlightUpdate(float deltaTime) override;
    void OnTriggerCollision(Collider& other) override;
    // It touches a unit while it follows none.
    virtual void OnTargetHit(ITarget& target);
    // Whether it flies on although there is a wall.
    virtual bool TryProcessWallHit(const RayHit& hit);
    // Whether it is gone when its target died before it came.
    virtual bool VanishesAtTheDead() const { return true; }

    bool OnBreakableHit(Collider& other);  // whether it broke something
    void HitIfEligible(IHittable* hittable, Vec3 hitDirection, bool mainTarget);
    void DisableProjectile();

private:
    bool IsEligible(const IHittable* hittable, bool mainTarget) const;
    void PerformHit(IHittable& hittable, Vec3 hitDirection);
    void DealDamage(IHittable& hittable, Vec3 impulse);
    void PostTargetHit(IHittable& target, Vec3 hitDirection);
    static bool Slices(const EnemyFSM* enemy);
    bool FollowNext();           // false when it was the last of its targets
    void FlyOn(Vec3 direction);  // along the ground, and after nobody
    Routine TrailRoutine();

    // --- walls and bodies: player_projectile_walls.cpp
    void WallCollisionUpdate(float delta);
    void Cling(bool toWall, bool shortDuration, Collider& collidedObj, Vec3 collisionPoint, Vec3 direction);
    void SimpleCling(bool toWall, bool shortDuration, Collider& collidedObj);
    bool TryClingToEnemy(EnemyFSM& enemy, Vec3 hitDir);

    // An enemy at whom this flies is left alone by the automatic attack. Whatever becomes of this, he must
    // not stay so.
    void Hold(IHittable* hittable);
    void LetGo(const IHittable* hittable);
    void LetAllGo();

    InterfaceRef<IHittable> avoidToHit_;
    std::vector<InterfaceRef<IHittable>> targets_;  // the one it follows first
    std::vector<Ref<EnemyFSM>> held_;
    bool followsUnit_ = false;  // also when that is gone, until it is noticed
    Ref<Rigidbody> rb_;
    float hitImpulse_ = 10;
    Quat rot0_{1, 0, 0, 0};
    float flightTimeElapsed_ = 0;  // seconds
};

}  // namespace game
