#include "game/weapons/attack/magneter.h"

#include "game/base/math_ext.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

Vec2 WeaponMagneter::GetWeaponMagneticForce(const EnemyFSM& enemy, HitType hitType,
                                            Vec3 playerPosition) const {
    constexpr float kOneFloor = 1.5f;  // metres; an enemy higher or lower by more doesn't pull the hero
    const Vec3 way = enemy.Position() - playerPosition;
    const float distance = glm::length(ToXZ(way));
    const bool pulls = distance > minMagneticDistance && distance <= maxMagneticDistance &&
                       std::abs(way.y) < kOneFloor &&
                       enemy.GetDamageable().CanBeHit(hitType, -Normalized(way));
    return pulls ? ToXZ(way) * (magneticK / distance) : Vec2(0);
}

}  // namespace game
