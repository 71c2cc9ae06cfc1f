#pragma once
#include <vector>

#include "engine/core/fields.h"
#include "game/core/units/unit_role.h"

namespace game {

// The numbers of the level with the mech: content/modes/ice_base/mech.json. Lengths in metres, times in
// seconds, speeds in metres a second.
struct MechHijackConfig {
    // --- taking the mech
    float Radius = 0;                     // radius of the zone in which the hero has to stand
    float StartDelay = 0;                 // time in the zone until the hero begins to take the mech
    float StartDelayReleaseDuration = 0;  // time outside the zone until a full StartDelay is lost again
    float RetainDuration = 0;             // time in the zone after StartDelay until the hero has the mech
    float ReleaseDuration = 0;            // time outside the zone until full progress is lost again

    // --- the course
    float MoveSpeed = 0;
    float MoveExtent = 0;  // how far the mech can move to each side of the middle
    // Enemies are active while their distance ahead of the mech, along the world's z, lies between these two.
    float EnemiesUpdateStartDistance = 0, EnemiesUpdateStopDistance = 0;
    float EnemiesShootMinDistance = 0;  // the mech's distance below which enemies don't shoot
    float CameraMoveExtent = 0;         // how far the camera moves aside while the mech moves by MoveExtent

    // --- the mech
    float PlayerHp = 0;
    float PlayerDamage = 0;  // damage of a shot
    float PlayerProjectileSpeed = 0;
    float PlayerProjectileLifetime = 0;
    UnitRole PlayerTargetsRoleMask = TargetMasks::Enemies;
    std::vector<float> PlayerShotIntervals;  // for each gun

    FIELDS(Radius, StartDelay, StartDelayReleaseDuration, RetainDuration, ReleaseDuration, MoveSpeed,
           MoveExtent, EnemiesUpdateStartDistance, EnemiesUpdateStopDistance, EnemiesShootMinDistance,
           CameraMoveExtent, PlayerHp, PlayerDamage, PlayerProjectileSpeed, PlayerProjectileLifetime,
           PlayerTargetsRoleMask, PlayerShotIntervals)
};

}  // namespace game
