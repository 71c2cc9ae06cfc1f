#pragma once
#include "game/weapons/modifications/weapon_modification_so.h"
#include "game/weapons/player_projectiles/hero_explosion.h"

namespace game {

// Where a projectile hits, shards fly out in a fan, each at the best target near its direction. The weapon's
// modifications do not apply to the shards.
class ShardsGenerationModSO final : public WeaponModificationSO {
public:
    static constexpr float MaxAutoTargetingDistance = 20;  // metres

    int shardsAmount = 2;
    float angSpan = 60;         // degrees of the fan
    float hitImpulse = 8;       // of the push, metres a second
    float error = 35;           // degrees beside its direction in which a shard looks for a target
    float appearDelay = 0.05f;  // seconds after the hit
    const Template* shardProjectile = nullptr;  // with a PlayerProjectile
    int wallBouncesN = 0;
    bool withExplosion = false;  // shards explode
    HeroExplosion explosion;

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    struct Burst {  // what is remembered of the hit until the shards appear
        Vec3 position, flight;
        LayerMask wallsMask;
        UnitRole targets;
        InterfaceRef<IHittable> struck;  // the target; may be destroyed already
        bool struckSomebody;
    };
    void SpawnShards(const Burst& burst) const;
    void LaunchProjectile(const Burst& burst, IHittable* target, Vec3 attackDir) const;
};

}  // namespace game
