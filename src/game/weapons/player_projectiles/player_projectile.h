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

// What the hero throws and shoots. Launched at a unit, it follows that unit and hits no other; launched in a
// direction, it hits the first enemy that it touches. After a hit it flies on to the next of its targets,
// goes through, sticks in the body or is spent. Upgrades change its numbers right after the launch.
class PlayerProjectile : public DirectionOrTargetProjectile {
public:
    static constexpr float HitDistance = 0.12f;  // metres; so near its target the projectile has hit it

    // Raised after each hit, and with null as the unit after a wall has stopped the projectile.
    Event<PlayerProjectile*, IHittable*> EventHit;
    // The projectile touched a unit that it can't hit, and flies on.
    Event<PlayerProjectile*, IHittable*> EventCantHit;

    // --- how it flies
    float speed = 15;                     // metres a second, at launch
    float bulletLifetime = 10000;         // seconds; a projectile that follows a unit may fly longer
    Vec3 launchLocAng{0};                 // how the model lies in its direction of flight, in degrees
    float launchScaleIncrease = 1.2f;     // factor on the scale, as the projectile is smaller in the hand
    Vec3 localRotationSpeed{0};           // of the model, degrees a second
    LayerMask wallsMask = masks::kWalls;  // what stops the projectile
    int wallBounceN = 0;                  // walls it still bounces off
    bool canFail = false;                 // walls stop it also on the way to its target
    bool piercingThroughWalls = false;

    // --- whom it hits
    float damage = 1;
    int bouncesN = 0;          // targets after the first
    float bounceDistance = 5;  // metres from one target to the next
    bool piercingThroughEnemies = false;

    // --- where it ends
    bool stayInWalls = true;  // also in bodies; false: it vanishes
    float depthInsideEnemies = 0.3f;
    float depthInsideWalls = 0.3f;
    LayerMask enemyBonesMask = 0;  // the parts of a body that it sticks in

    // --- how it looks; all may be null
    Ref<Renderer> visualMR;
    std::vector<Ref<Renderer>> visualMRs;  // further renderers; hidden at the end, like visualMR
    Ref<SceneObject> enableOnLaunch, disableOnLaunch;
    Ref<SceneObject> outline;
    const Template* wallCollisionEffect = nullptr;
    Ref<ParticleSystem> enemyCollisionEffect;  // a child of the projectile; stays behind when it hits
    Ref<ParticleSystem> constantEffect;        // plays in flight
    bool clearConstantEffectOnDeath = false;

    InterfaceRef<IHittable> TargetHittable;  // the unit that the projectile follows
    Vec3 TargetDirection{0};                 // the direction in which it flew last

    void LaunchToTarget(Vec3 startPos, IHittable* target, float hitImpulse);
    void LaunchToDirection(Vec3 startPos, Vec3 direction, IHittable* avoidToHit, float hitImpulse);
    using DirectionOrTargetProjectile::Launch;
    virtual void Launch(IHittable* target, Vec3 startPos, Vec3 targetDirection, float hitImpulse);

    void SetTarget(IHittable* hittable);
    // Flies to a point, and follows no unit any more.
    void SetTarget(SceneObject* target, Vec3 shift) override;
    void SetTargets(const std::vector<IHittable*>& targets);  // one after the other
    void SetTargetRoleMask(UnitRole mask) { TargetRoleMask = mask; }
    // Raises an error for a value of the wrong type, and for BoomerangBouncesN. A boomerang takes only that
    // stat and ignores the others.
    virtual void ApplyModification(ProjectileModifyType modifyType, const StatValue& data);

    int BouncesN() const { return bouncesN; }
    float BounceDistance() const { return bounceDistance; }
    float BulletLifetime() const { return bulletLifetime; }
    float BulletFlightDistance() const { return bulletLifetime * speed; }

    // Plays an effect, and destroys it after `duration` seconds.
    static void InstantiateWorldFx(const Template& effect, Vec3 position, float duration);

    void OnDisabled() override;

protected:
    void GeneralUpdate(float deltaTime) override;
    void FlightUpdate(float deltaTime) override;
    void OnTriggerCollision(Collider& other) override;
    // Called when the projectile touches a unit, in most kinds only while it follows none.
    virtual void OnTargetHit(ITarget& target);
    // Called when the projectile meets a wall. Returns whether it has turned away from the wall.
    virtual bool TryProcessWallHit(const RayHit& hit);
    // Whether the projectile vanishes when its target has died before it arrives.
    virtual bool VanishesAtTheDead() const { return true; }

    bool OnBreakableHit(Collider& other);  // returns whether the projectile broke something
    void HitIfEligible(IHittable* hittable, Vec3 hitDirection, bool mainTarget);
    void DisableProjectile();

private:
    bool IsEligible(const IHittable* hittable, bool mainTarget) const;
    void PerformHit(IHittable& hittable, Vec3 hitDirection);
    void DealDamage(IHittable& hittable, Vec3 impulse);
    void PostTargetHit(IHittable& target, Vec3 hitDirection);
    static bool Slices(const EnemyFSM* enemy);
    bool FollowNext();           // false when it was the last of its targets
    void FlyOn(Vec3 direction);  // straight on along the ground, without a target
    Routine TrailRoutine();

    // --- walls and bodies: player_projectile_walls.cpp
    void WallCollisionUpdate(float delta);
    void Cling(bool toWall, bool shortDuration, Collider& collidedObj, Vec3 collisionPoint, Vec3 direction);
    void SimpleCling(bool toWall, bool shortDuration, Collider& collidedObj);
    bool TryClingToEnemy(EnemyFSM& enemy, Vec3 hitDir);

    // The automatic attack skips an enemy at whom a projectile flies. However the projectile ends, it must
    // let go of him.
    void Hold(IHittable* hittable);
    void LetGo(const IHittable* hittable);
    void LetAllGo();

    InterfaceRef<IHittable> avoidToHit_;
    std::vector<InterfaceRef<IHittable>> targets_;  // the first one is the unit that it follows
    std::vector<Ref<EnemyFSM>> held_;
    bool followsUnit_ = false;  // stays true when the unit is destroyed, until GeneralUpdate notices it
    Ref<Rigidbody> rb_;
    float hitImpulse_ = 10;
    Quat rot0_{1, 0, 0, 0};
    float flightTimeElapsed_ = 0;  // seconds
};

}  // namespace game
