#include "game/weapons/player_projectiles/boomerang.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/base/debug_draw.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {
constexpr int kMostTries = 2;
constexpr int kFanRays = 7;
constexpr float kFanStep = 15;  // degrees

}  // namespace

void PlayerProjectileBoomerang::OnCreated() { EventHit.Add<&PlayerProjectileBoomerang::OnHit>(this); }

void PlayerProjectileBoomerang::ApplyModification(ProjectileModifyType modifyType, const StatValue& data) {
    if (modifyType == ProjectileModifyType::BoomerangBouncesN) boomerangBouncesN = std::any_cast<int>(data);
}

// --- there and back

void PlayerProjectileBoomerang::OnHit(PlayerProjectile*, IHittable*) {
    forceReturningTimer_ = 0;
    if (lastHitTry_ || returningToPlayer_) ReturnToPlayer();
}

void PlayerProjectileBoomerang::ReturnToPlayer() {
    returningToPlayer_ = true;
    boomerangBouncesN = 0;
    SetTarget(&Character::instance->Object(), kUp);
}

void PlayerProjectileBoomerang::ChaseLast(EnemyFSM* enemy) {
    if (!enemy) return ReturnToPlayer();
    lastHitTry_ = true;
    PlayerProjectile::SetTarget(enemy);
}

void PlayerProjectileBoomerang::FlightUpdate(float deltaTime) {
    InsureReturnUpdate(deltaTime);
    // Tests the distance, as a boomerang that turns back while it still touches the hero gets no new contact
    // with him.
    if (returningToPlayer_ && !TargetHittable &&
        glm::distance(Object().Position(), GetTargetPosition()) < FlightSpeed * deltaTime + HitDistance)
        return BeCaught();
    PlayerProjectile::FlightUpdate(deltaTime);
    angle_ += angularSpeed * deltaTime;
    SceneObject& object = Object();
    object.SetRotation(AngleAxis(angle_, object.Up()) * AngleAxis(90, object.Forward()) * object.Rotation());
}

void PlayerProjectileBoomerang::InsureReturnUpdate(float deltaTime) {
    forceReturningTimer_ += deltaTime;
    if (forceReturningTimer_ <= forceReturningDelay) return;
    forceReturningTimer_ = 0;
    ++tries_;
    ChaseLast(tries_ <= kMostTries ? FindNearestEnemy(Object().Position()) : nullptr);
}

void PlayerProjectileBoomerang::OnTargetHit(ITarget& target) {
    if (&target != static_cast<ITarget*>(PlayerTargetUnit::instance.Get()))
        return PlayerProjectile::OnTargetHit(target);
    if (returningToPlayer_) BeCaught();
}

void PlayerProjectileBoomerang::BeCaught() {
    DisableProjectile();
    EventReturnedToPlayer(this);
}

void SurvivalProjectileBoomerang::OnTriggerCollision(Collider& other) {
    TargetDirection = GetFlightDirection();
    if (OnBreakableHit(other)) return;
    if (auto* unit = other.Object().GetComponent<ITarget>()) OnTargetHit(*unit);
}

// --- at a wall

bool PlayerProjectileBoomerang::TryProcessWallHit(const RayHit& hit) {
    const Vec3 place = Object().Position();
    if (lastHitTry_) {
        ReturnToPlayer();
    } else if (boomerangBouncesN <= 0) {
        ChaseLast(FindNearestEnemy(place));
    } else {
        --boomerangBouncesN;
        if (EnemyFSM* enemy = FindNearestEnemy(place))
            PlayerProjectile::SetTarget(enemy);
        else
            SetConstantFlightDirection(FindReflectionDirection(place, hit.normal));
    }
    return true;
}

EnemyFSM* PlayerProjectileBoomerang::FindNearestEnemy(Vec3 pointFrom) const {
    EnemyFSM* found = nullptr;
    float nearest = 10000;
    for (EnemyFSM* enemy :
         EnemyCollection::instance->GetEnemies(pointFrom, maxDistanceToWallThroughEnemy, true, true)) {
        RayHit wall;
        const Vec3 way = SetY(enemy->Position() - pointFrom, 0);
        if (!Physics::Current().Raycast(pointFrom, way, wall, maxDistanceToWallThroughEnemy, wallsMask) ||
            wall.distance >= nearest)
            continue;
        found = enemy;
        nearest = wall.distance;
    }
    return found;
}

// Returns the direction to the nearest other wall that is not too near. Without one, the boomerang is
// reflected like light.
Vec3 PlayerProjectileBoomerang::FindReflectionDirection(Vec3 pointFrom, Vec3 wallNormal) const {
    const Vec2 way = ToXZ(GetFlightDirection()), normal = ToXZ(wallNormal);
    const float side = glm::dot(way, Ortho(normal)) > 0 ? 1.0f : -1.0f;
    Vec3 chosen{0};
    float nearest = 999;
    for (int i = 0; i < kFanRays; ++i) {
        const Vec3 ray = Yaw(static_cast<float>(i - 1) * side * kFanStep) * SetY(wallNormal, 0);
        RayHit wall;
        if (!DDraw::Raycast(pointFrom, ray, wall, maxDistanceFromWall, wallsMask)) continue;
        if (wall.distance <= minDistanceFromWall || wall.distance >= nearest) continue;
        nearest = wall.distance;
        chosen = Normalized(wall.point - pointFrom);
    }
    if (chosen != kZero) return chosen;
    const Vec2 mirrored = Normalized(way - 2 * glm::dot(way, normal) * normal);
    return {mirrored.x, 0, mirrored.y};
}

}  // namespace game
