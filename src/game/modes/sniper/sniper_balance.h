#pragma once
#include "game/base/game.h"

namespace game {

// How the rifle handles, and how soon the targets shoot back. Times are seconds, angles degrees.
struct SniperBalance {
    static constexpr float Damage = 1;
    static constexpr float HeadshotDamage = 2;
    static constexpr float ShootCooldown = 0.5f;  // time in the scope before each shot
    static constexpr float ReloadTime = 1.7f;
    static constexpr float RecoilAngle = 5;
    static constexpr int MaxAmmo = 4;
    // Angle that the view turns for a drag across the whole screen.
    static constexpr float CameraSensitivity = 60;
    static constexpr float ThirdPersonTime = 1;  // time from lifting the finger until the scope is left
    // Shortest and longest time between two shots of a target.
    static constexpr Vec2 EnemyAttackInterval{8, 13};
};

}  // namespace game
