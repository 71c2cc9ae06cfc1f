#pragma once
#include <any>
#include <cstdint>

namespace game {

// How a weapon shoots.
enum class ShootType : int32_t {
    Instant = 0,  // a ray that hits at once
    Projectile = 1,
    Throwable = 2,  // launched like a projectile
};

// How shots are spread over an angle: evenly from edge to edge, or anywhere in it.
enum class SpreadStyle : int32_t { Fan = 0, Random = 1 };

// What upgrades may change about a weapon. The new value takes the place of the old one. A value must have
// exactly the type named here; any other raises an error.
enum class WeaponModifyType : int32_t {
    ShootType = 0,           // ShootType
    ShotsPerAttack = 1,      // int
    ProjectileToShoot = 2,   // const Template*
    ShootStyle = 3,          // SpreadStyle
    ShootSpreadAngle = 4,    // float, degrees
    TimeBetweenShots = 5,    // float, seconds
    HitImpulse = 6,          // float
    PiercingShot = 7,        // int, on when it is 1
    BulletsPerShot = 8,      // int
    BulletsSpreadAngle = 9,  // float, degrees
    WeaponTargeting = 10,    // const WeaponTargetingSO*
    SplashAngle = 11,        // float, degrees
    SplashDistance = 12,     // float
    ShootDistance = 13,      // float
    WaveDamageIgnore = 14,   // bool, or a float that is on when it is 1
    AttackDelay = 15,        // float, seconds
    AttackCooldown = 16,     // float, seconds
    MaxTargets = 17,         // int, strikes before a long pause
    Range = 18,              // float, metres that the weapon's drone reaches
};
inline constexpr int kWeaponModifyTypes = 19;

// What upgrades may change about a weapon's projectile.
enum class ProjectileModifyType : int32_t {
    FlightSpeed = 0,             // float
    WallBounceN = 1,             // int
    BouncesN = 2,                // int
    BoomerangBouncesN = 3,       // int
    BounceDistance = 4,          // float
    StayInWalls = 5,             // int, on when it is 1
    PiercingThroughWalls = 6,    // int, on when it is 1
    PiercingThroughEnemies = 7,  // int, on when it is 1
    FlightTime = 8,              // float, seconds
};
inline constexpr int kProjectileModifyTypes = 9;

using StatValue = std::any;

}  // namespace game
