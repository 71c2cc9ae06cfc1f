#include "game/weapons/player_projectiles/arcing_projectile.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {

void PlayerProjectileWithGravity::Launch(IHittable* target, Vec3 startPos, Vec3 targetDirection,
                                         float hitImpulse) {
    startPos_ = startPos;
    PlayerProjectile::Launch(target, startPos, targetDirection, hitImpulse);
}

void PlayerProjectileWithGravity::FlightUpdate(float deltaTime) {
    PlayerProjectile::FlightUpdate(deltaTime);
    const Vec2 goal = ToXZ(GetTargetPosition());
    const Vec3 place = Object().Position();
    const float total = glm::distance(ToXZ(startPos_), goal);
    // A projectile that falls straight down makes no arc.
    const float part = total > kShortestDirection ? 1 - glm::distance(ToXZ(place), goal) / total : 0;
    Object().SetPosition(SetY(place, startPos_.y + Clamp01(std::sin(part * kPi)) * maxHeight));
}

}  // namespace game
