#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// The projectiles of the hero's weapons. Each has a PlayerProjectile, or the derived class that is named
// beside it. Those that change an enemy instead of hurting him do no damage themselves; the weapon's
// modification does the rest.
namespace game {

extern const Template kHeroBullet;
extern const Template kShockBullet;  // no damage
extern const Template kKnife;        // sticks in its target
extern const Template kArrow;        // sticks in its target
extern const Template kShuriken;     // flies on to two more enemies
extern const Template kBoomerang;    // PlayerProjectileBoomerang
extern const Template kRocket;
extern const Template kFireball;
extern const Template kFrostball;          // no damage
extern const Template kSnowyBomb;          // no damage
extern const Template kPotion;             // no damage; PlayerProjectileWithGravity
extern const Template kFries;              // no damage
extern const Template kMindDart;           // no damage
extern const Template kShrinkRay;          // no damage
extern const Template kChainHook;          // no damage
extern const Template kArcingGrenade;      // PlayerProjectileWithGravity
extern const Template kShard;              // a shard of something that has burst
extern const Template kSurvivalBoomerang;  // SurvivalProjectileBoomerang

}  // namespace game
