#pragma once
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {

// A boomerang. It spins to its target and on to enemies who stand before a wall, and comes back to the hero,
// who catches it. Its template must set piercingThroughEnemies, or it would end at the first enemy.
class PlayerProjectileBoomerang : public PlayerProjectile {
public:
    Event<PlayerProjectileBoomerang*> EventReturnedToPlayer;  // the hero has caught it

    // Walls that the boomerang bounces off. At the next one it turns to a last enemy, and then comes back.
    int boomerangBouncesN = 0;
    float angularSpeed = 1080;                 // degrees a second
    float forceReturningDelay = 1.5f;          // seconds without a hit until it turns to an enemy, or back
    float maxDistanceToWallThroughEnemy = 14;  // metres in which it looks for enemies who stand before a wall
    float maxDistanceFromWall = 8;             // metres in which the boomerang looks for the next wall
    float minDistanceFromWall = 1;             // metres; a nearer wall is left out

    void ApplyModification(ProjectileModifyType modifyType, const StatValue& data) override;

    void OnCreated() override;

protected:
    void FlightUpdate(float deltaTime) override;
    void OnTargetHit(ITarget& target) override;
    bool TryProcessWallHit(const RayHit& hit) override;
    bool VanishesAtTheDead() const override { return false; }

private:
    void OnHit(PlayerProjectile*, IHittable*);
    void InsureReturnUpdate(float deltaTime);
    void ReturnToPlayer();
    void BeCaught();
    void ChaseLast(EnemyFSM* enemy);
    EnemyFSM* FindNearestEnemy(Vec3 pointFrom) const;
    Vec3 FindReflectionDirection(Vec3 pointFrom, Vec3 wallNormal) const;

    bool lastHitTry_ = false;  // the boomerang comes back after its next hit
    bool returningToPlayer_ = false;
    float forceReturningTimer_ = 0;  // seconds since the last hit, or since the delay last passed
    float angle_ = 0;                // degrees
    int tries_ = 0;                  // how often forceReturningDelay has passed
};

// A boomerang that hits every enemy whom it touches on its way, not only its target.
class SurvivalProjectileBoomerang final : public PlayerProjectileBoomerang {
protected:
    void OnTriggerCollision(Collider& other) override;
};

}  // namespace game
