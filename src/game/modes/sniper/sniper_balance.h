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
    // The scope is left when nine tenths of this time have passed since the finger was lifted.
    static constexpr float ThirdPersonTime = 1;
    // Shortest and longest time between two shots that a target fires at the hero.
    static constexpr Vec2 EnemyAttackInterval{8, 13};
};

}  // namespace game
