#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/player_projectiles/player_projectile.h"

// What walls and bodies do to the hero's projectiles.
namespace game {
namespace {
constexpr float kLookAhead = 1.2f;     // times the distance flown in one tick
constexpr float kLongestReach = 1;     // metres that a projectile may lie in a wall when it is launched
constexpr float kBeforeWall = 0.1f;    // metres before the wall at which the projectile stops or bounces
constexpr float kWallEffectTime = 2;   // seconds
constexpr float kShortStay = 1.5f;     // seconds that it sticks in a living enemy
constexpr float kLongStay = 5;         // seconds that it sticks in a corpse or a wall
constexpr float kBodySearch = 0.15f;   // metres, radius of the search for the body part that was hit
constexpr float kSearchBehind = 2;     // metres behind the projectile where the search begins
constexpr float kSearchLength = 7.3f;  // metres

bool IsInWall(Vec3 place, LayerMask walls) {
    constexpr float kTouch = 0.01f;  // metres
    Collider* wall = nullptr;
    return Physics::Current().OverlapSphere(place, kTouch, {&wall, 1}, walls) > 0;
}

// Whether the object is the hero or one of his children.
bool IsPlayerObject(const SceneObject& object) {
    for (const SceneObject* node = &object; node; node = node->Parent())
        if (node->Layer() == layers::kLivingBodies)
            return Character::instance && node == &Character::instance->Object();
    return false;
}
}  // namespace

void PlayerProjectile::WallCollisionUpdate(float delta) {
    if (!canFail && TargetHittable) return;
    // A ray does not find a wall in which it begins, so it begins farther back.
    const bool beginsInWall = flightTimeElapsed_ == 0 && IsInWall(Object().Position(), wallsMask);
    const float behind = beginsInWall ? kLongestReach : 0;
    RayHit wall;
    if (!Physics::Current().Raycast(Object().Position() - TargetDirection * behind, TargetDirection, wall,
                                    behind + FlightSpeed * delta * kLookAhead, wallsMask))
        return;
    if (TryProcessWallHit(wall) || piercingThroughWalls) return;
    if (stayInWalls)
        Cling(true, false, *wall.collider, wall.point, TargetDirection);
    else
        DisableProjectile();
    if (wallCollisionEffect) InstantiateWorldFx(*wallCollisionEffect, Object().Position(), kWallEffectTime);
    EventHit(this, nullptr);
}

bool PlayerProjectile::TryProcessWallHit(const RayHit& hit) {
    Object().SetPosition(hit.point - Normalized(TargetDirection) * kBeforeWall);
    if (wallBounceN <= 0) return false;
    --wallBounceN;
    const Vec2 way = ToXZ(TargetDirection), normal = ToXZ(hit.normal);
    const Vec2 mirrored = way - 2 * glm::dot(way, normal) * normal;
    TargetDirection = {mirrored.x, 0, mirrored.y};
    SetConstantFlightDirection(TargetDirection);
    LetAllGo();
    return true;
}

void PlayerProjectile::Cling(bool toWall, bool shortDuration, Collider& collidedObj, Vec3 collisionPoint,
                             Vec3 direction) {
    const float depth = toWall ? depthInsideWalls : depthInsideEnemies;
    Object().SetPosition(collisionPoint - depth * Normalized(direction));
    SimpleCling(toWall, shortDuration, collidedObj);
}

void PlayerProjectile::SimpleCling(bool toWall, bool shortDuration, Collider& collidedObj) {
    if (outline) outline->SetActive(false);
    SetEnabled(false);
    if (!toWall) Object().SetParent(&collidedObj.Object());
    if (rb_) Destroy(*rb_);
    Destroy(Object(), shortDuration ? kShortStay : kLongStay);
}

bool PlayerProjectile::TryClingToEnemy(EnemyFSM& enemy, Vec3 hitDir) {
    // The colliders of the enemy's body are enabled only for this search. If they stayed enabled, his own
    // shots would hit them.
    EnemyRagdoll* ragdoll = enemy.TryGetRagdoll();
    const bool solidForNow = ragdoll && !ragdoll->IsCollidersEnabled();
    if (solidForNow) ragdoll->EnableColliders();
    RayHit bone;
    const Vec3 start = Object().Position() - kSearchBehind * hitDir;
    const bool struck =
        Physics::Current().SphereCast(start, kBodySearch, hitDir, bone, kSearchLength, enemyBonesMask);
    if (solidForNow) ragdoll->DisableColliders();
    if (!struck || IsPlayerObject(bone.collider->Object())) return false;
    Cling(false, !enemy.Died(), *bone.collider, bone.point, hitDir);
    return true;
}

}  // namespace game
