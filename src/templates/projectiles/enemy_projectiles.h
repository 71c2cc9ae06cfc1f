#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// What enemies, turrets and bosses shoot. Each has a BulletProjectileWithFx, except the laser.
extern const Template kEnemyBullet;
extern const Template kSniperBullet;  // long and fast
extern const Template kRobotBullet;
extern const Template kTeslaBullet;
extern const Template kEnemyLaser;  // with a LaserProjectile
// What enemies and bosses throw, with the component that each has.
extern const Template kEnemyGrenade;  // GrenadeBase
extern const Template kSmallBomb;     // GrenadeBase
extern const Template kBossGrenade;   // GrenadeBoss
extern const Template kMortarBomb;    // MortarBomb
extern const Template kHotCoal;       // GrenadeBase
extern const Template kEmber;         // GrenadeBase

}  // namespace game
