#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// What enemies, turrets and bosses shoot,
extern const Template kEnemyBullet;  // BulletProjectileWithFx
extern const Template kEnemyLaser;   // LaserProjectile
// and throw.
extern const Template kEnemyGrenade;  // GrenadeBase
extern const Template kBossGrenade;   // GrenadeBoss
extern const Template kMortarBomb;    // MortarBomb

}  // namespace game
