#include "game/weapons/attack/ranged_element.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/core/units/breakables_util.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/auto_targeting.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr Vec3 kRayHeight = kUp * 0.25f;  // from where a shot begins up to its ray
constexpr float kRayReachK = 3;           // times the weapon's reach; rays end there
// Seconds. A projectile that lives less is aimed as far as it flies; for others the weapon's reach counts.
constexpr float kShortLife = 3;
constexpr float kRayPush = 1.4f, kRayLift = 0.55f;

// Lets the next shot be aimed at another target, as a projectile is on its way to this one.
void LeaveToProjectile(IHittable& target) {
    if (auto* enemy = dynamic_cast<EnemyFSM*>(&target)) EnemyCollection::instance->AddToAlmostKilled(*enemy);
}
}  // namespace

HitType WeaponRangedAttackElement::GetHitType() const {
    return shootType == ShootType::Instant ? HitType::Instant : HitType::Projectile;
}

void WeaponRangedAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    if (shootType == ShootType::Instant) {
        EventAttackedInstant(&target, initialPosition, ShootRayAtTarget(initialPosition, target));
    } else {
        LaunchAtTarget(initialPosition, target);
    }
}

void WeaponRangedAttackElement::AttackAtDirection(Vec3 initialPosition, Vec3 attackDirection) {
    IHittable* found = AutoTargeting::FindTarget(initialPosition, attackDirection, masks::kWalls, nullptr,
                                                 UnitRole::Enemy, autoAimMaxAng, AutoAimReach());
    if (const auto* enemy = dynamic_cast<const EnemyFSM*>(found)) {
        if (!dynamic_cast<const WalkingBossFSM*>(enemy)) EventMultiKill();
        AttackAtTarget(initialPosition, *found);
    } else if (shootOnlyToTargets) {
        return;
    } else if (shootType == ShootType::Instant) {
        EventAttackedInstant(nullptr, initialPosition, ShootRayInDirection(initialPosition, attackDirection));
    } else {
        LaunchInDirection(initialPosition, attackDirection);
    }
}

void WeaponRangedAttackElement::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::ShootType) shootType = std::any_cast<ShootType>(value);
    if (type == WeaponModifyType::ProjectileToShoot)
        projectileToShoot = std::any_cast<const Template*>(value);
    if (type == WeaponModifyType::HitImpulse) hitImpulse = std::any_cast<float>(value);
    if (type == WeaponModifyType::PiercingShot) piercingShot = std::any_cast<int>(value) == 1;
}

float WeaponRangedAttackElement::AutoAimReach() {
    if (shootType != ShootType::Instant && projectileToShoot) {
        if (std::exchange(measured_, projectileToShoot) != projectileToShoot) {
            SceneObject& sample = World::Current().Shelf().Create(projectileToShoot->name);
            projectileToShoot->build(sample);
            const auto& projectile = *sample.GetComponent<PlayerProjectile>();
            flightDistance_ =
                projectile.BulletLifetime() < kShortLife ? projectile.BulletFlightDistance() : 0;
            Destroy(sample);
        }
        if (flightDistance_ > 0) return flightDistance_;
    }
    return maxDistance_ * MaxDistToAutoAimK;
}

// --- rays

Vec3 WeaponRangedAttackElement::ShootRayAtTarget(Vec3 from, IHittable& target) {
    const Vec3 position = HittableTargeter::GetTransformPosition(&target);
    const Vec3 way = HittableTargeter::GetShootPosition(&target) - from;
    BreakGlass(from, way);
    Hit(from, target);
    return piercingShot ? from + Normalized(way) * HitInDirection(from, &target, way) : position;
}

Vec3 WeaponRangedAttackElement::ShootRayInDirection(Vec3 from, Vec3 direction) {
    BreakGlass(from, direction);
    return from + direction * HitInDirection(from, nullptr, direction);
}

void WeaponRangedAttackElement::BreakGlass(Vec3 from, Vec3 direction) const {
    float length = maxDistance_ * MaxDistToAutoAimK;
    if (RayHit wall; Physics::Current().Raycast(from + kRayHeight, direction, wall, length, masks::kWalls))
        length = wall.distance;
    for (const Vec3 start : {from + kRayHeight, PlayerTargetUnit::instance->HitBone().Position()})
        BreakablesUtil::RayBreak(start, direction, length, MaskOf(layers::kGlass), BreakSource::FromShooting,
                                 1);
}

// Returns how far the ray came.
float WeaponRangedAttackElement::HitInDirection(Vec3 from, const IHittable* avoidTarget, Vec3 direction) {
    Physics& physics = Physics::Current();
    float length = maxDistance_ * kRayReachK;
    RayHit wall;
    if (!piercingShot && physics.Raycast(from + kRayHeight, direction, wall, length, masks::kWalls))
        length = wall.distance;
    float reached = length;
    for (const RayHit& hit :
         physics.RaycastAll(from + kRayHeight, direction, length, MaskOf(layers::kLivingBodies))) {
        if (!hit.collider) continue;
        reached = hit.distance;
        auto* enemy = hit.collider->Object().GetComponent<EnemyFSM>();
        if (!enemy || enemy == avoidTarget || enemy->Role() != UnitRole::Enemy) continue;
        Hit(from, *enemy);
        if (!piercingShot) break;
    }
    return reached;
}

void WeaponRangedAttackElement::Hit(Vec3 from, IHittable& target) {
    const Vec3 position = HittableTargeter::GetTransformPosition(&target);
    const Vec3 way = Normalized(SetY(position - from, 0));
    WeaponAttackElementUtil::RaiseHitNoise(position, target);
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), 1,
                  (way + kUp * kRayLift) * (hitImpulse * kRayPush), from - position);
    EventHittedTarget(nullptr, &target);
}

// --- projectiles

PlayerProjectile& WeaponRangedAttackElement::MakeProjectile() {
    PlayerProjectile& projectile = *Instantiate(*projectileToShoot).GetComponent<PlayerProjectile>();
    projectile.SetTargetRoleMask(UnitRole::Enemy);
    projectile.EventHit.Add(
        this, [this](PlayerProjectile* flying, IHittable* hit) { EventHittedTarget(flying, hit); });
    return projectile;
}

void WeaponRangedAttackElement::LaunchAtTarget(Vec3 from, IHittable& target) {
    PlayerProjectile& projectile = MakeProjectile();
    LeaveToProjectile(target);
    projectile.LaunchToTarget(from, &target, hitImpulse);
    EventProjectileInitted(&projectile);
    if (projectile.BouncesN() > 0) AddBounceTargets(projectile, target);
}

void WeaponRangedAttackElement::LaunchInDirection(Vec3 from, Vec3 direction) {
    PlayerProjectile& projectile = MakeProjectile();
    projectile.LaunchToDirection(from, direction, nullptr, hitImpulse);
    EventProjectileInitted(&projectile);
}

void WeaponRangedAttackElement::AddBounceTargets(PlayerProjectile& projectile, IHittable& target) {
    std::vector<IHittable*> targets = AutoTargeting::FindBounces(
        target, UnitRole::Enemy, projectile.BouncesN(), projectile.BounceDistance());
    if (targets.empty()) return;
    for (IHittable* next : targets) LeaveToProjectile(*next);
    if (std::ranges::none_of(targets, [](IHittable* one) { return dynamic_cast<WalkingBossFSM*>(one); }))
        EventMultiKill();
    if (std::ranges::find(targets, &target) == targets.end()) targets.insert(targets.begin(), &target);
    projectile.SetTargets(targets);
}

}  // namespace game
