#pragma once
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {

// Spins to its target and on to others that stand before a wall, and comes back to the hero, who catches it.
// Its template lets it go through enemies: one that ends at the first would never come back.
class PlayerProjectileBoomerang : public PlayerProjectile {
public:
    Event<PlayerProjectileBoomerang*> EventReturnedToPlayer;  // he caught it

    int boomerangBouncesN = 0;                 // walls at which it looks for more to do
    float angularSpeed = 1080;                 // degrees a second
    float forceReturningDelay = 1.5f;          // longest time without a hit, in seconds
    float maxDistanceToWallThroughEnemy = 14;  // units in which it looks for enemies
    float maxDistanceFromWall = 8;             // units in which it looks for the next wall,
    float minDistanceFromWall = 1;             // and which is too near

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

    bool lastHitTry_ = false;  // after its next hit it comes back
    bool returningToPlayer_ = false;
    float forceReturningTimer_ = 0;  // seconds since the last hit
    float angle_ = 0;                // degrees
    int tries_ = 0;                  // searches without a wall
};

// Hits everybody whom it touches on its way.
class SurvivalProjectileBoomerang final : public PlayerProjectileBoomerang {
protected:
    void OnTriggerCollision(Collider& other) override;
};

}  // namespace game
