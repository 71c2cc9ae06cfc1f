#pragma once
#include <vector>

#include "engine/core/fields.h"
#include "game/core/units/unit_role.h"

namespace game {

// The numbers of the level with the mech: content/modes/ice_base/mech.json. Lengths in metres, times in
// seconds, speeds in metres a second.
struct MechHijackConfig {
    // --- taking it
    float Radius = 0;                     // of the zone in which the hero has to stand
    float StartDelay = 0;                 // in the zone before anything happens
    float StartDelayReleaseDuration = 0;  // outside, until that time is lost again
    float RetainDuration = 0;             // in the zone, until the mech is his
    float ReleaseDuration = 0;            // in which all progress is lost

    // --- the course
    float MoveSpeed = 0;
    float MoveExtent = 0;  // to each side of the middle
    // An enemy lives while he is so far ahead of the mech, along the world's z,
    float EnemiesUpdateStartDistance = 0, EnemiesUpdateStopDistance = 0;
    float EnemiesShootMinDistance = 0;  // and shoots from no nearer
    float CameraMoveExtent = 0;         // of the camera, while the mech goes to its own

    // --- the mech
    float PlayerHp = 0;
    float PlayerDamage = 0;  // of a shot
    float PlayerProjectileSpeed = 0;
    float PlayerProjectileLifetime = 0;
    UnitRole PlayerTargetsRoleMask = TargetMasks::Enemies;
    std::vector<float> PlayerShotIntervals;  // of each gun

    FIELDS(Radius, StartDelay, StartDelayReleaseDuration, RetainDuration, ReleaseDuration, MoveSpeed,
           MoveExtent, EnemiesUpdateStartDistance, EnemiesUpdateStopDistance, EnemiesShootMinDistance,
           CameraMoveExtent, PlayerHp, PlayerDamage, PlayerProjectileSpeed, PlayerProjectileLifetime,
           PlayerTargetsRoleMask, PlayerShotIntervals)
};

}  // namespace game
