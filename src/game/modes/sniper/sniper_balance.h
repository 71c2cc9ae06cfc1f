#pragma once
#include "game/base/game.h"

namespace game {

// How the rifle handles, and how soon the targets shoot back. Times are seconds, angles degrees.
struct SniperBalance {
    static constexpr float Damage = 1;
    static constexpr float HeadshotDamage = 2;
    static constexpr float ShootCooldown = 0.5f;  // of looking through the scope, before each shot
    static constexpr float ReloadTime = 1.7f;
    static constexpr float RecoilAngle = 5;
    static constexpr int MaxAmmo = 4;
    static constexpr float CameraSensitivity = 60;     // that the view turns for a drag across the screen
    static constexpr float ThirdPersonTime = 1;        // after the finger was lifted, until the scope is left
    static constexpr Vec2 EnemyAttackInterval{8, 13};  // between two shots of one target, from and to
};

}  // namespace game
