#include "game/weapons/modifications/shards_mod.h"

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/auto_targeting.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kShardsHeight = 1;  // metres over the ground at which shards fly
// Degrees. A shard that turns aside by less comes only when a unit was hit: a wall would be in its way.
constexpr float kStraightAhead = 1;
}  // namespace

void ShardsGenerationModSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile,
                                  IHittable* target) {
    if (!projectile) return;
    const Burst burst{projectile->Object().Position(),
                      projectile->GetFlightDirection(),
                      projectile->wallsMask,
                      projectile->TargetRoleMask,
                      target,
                      target != nullptr};
    SingletonTimer::AddTimer(appearDelay, this, [=, this] { SpawnShards(burst); });
}

void ShardsGenerationModSO::SpawnShards(const Burst& burst) const {
    for (int i = 0; i < shardsAmount; ++i) {
        const float part =
            shardsAmount > 1 ? static_cast<float>(i) / static_cast<float>(shardsAmount - 1) : 0.5f;
        const float angle = (part - 0.5f) * angSpan;
        if (std::abs(angle) < kStraightAhead && !burst.struckSomebody) continue;
        const Vec2 flat = Normalized(RotateVector(ToXZ(burst.flight), angle));
        const Vec3 way{flat.x, 0, flat.y};
        IHittable* target =
            AutoTargeting::FindTarget(burst.position, way, burst.wallsMask, burst.struck.Get(), burst.targets,
                                      error, MaxAutoTargetingDistance);
        LaunchProjectile(burst, target, way);
    }
}

void ShardsGenerationModSO::LaunchProjectile(const Burst& burst, IHittable* target, Vec3 attackDir) const {
    const Vec3 way =
        target ? Normalized(HittableTargeter::GetTransformPosition(target) - burst.position) : attackDir;
    const Vec3 start = SetY(burst.position + way, kShardsHeight);
    auto& shard = *Instantiate(*shardProjectile, nullptr, {start}).GetComponent<PlayerProjectile>();
    if (!target) {
        shard.Launch(nullptr, start, attackDir, hitImpulse);
    } else {
        if (auto* enemy = dynamic_cast<EnemyFSM*>(target))
            EnemyCollection::instance->AddToAlmostKilled(*enemy);
        shard.LaunchToTarget(start, target, hitImpulse);
    }
    shard.TargetRoleMask = burst.targets;
    shard.ApplyModification(ProjectileModifyType::WallBounceN, wallBouncesN);
    if (withExplosion)
        shard.EventHit.Add(&shard, [this](PlayerProjectile* exploding, IHittable*) {
            explosion.Explode(exploding->Object().Position(), PlayerTargetUnit::instance.Get());
        });
}

}  // namespace game
