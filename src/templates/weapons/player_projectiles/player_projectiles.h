#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// What the hero's weapons launch. Those that change an enemy instead of hurting him deal no damage of their
// own: that is left to the weapon's modification.
namespace game {

extern const Template kHeroBullet;
extern const Template kShockBullet;  // no damage
extern const Template kKnife;        // sticks
extern const Template kArrow;        // sticks
extern const Template kShuriken;     // jumps on to two more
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
extern const Template kShard;              // of what bursts
extern const Template kSurvivalBoomerang;  // SurvivalProjectileBoomerang

}  // namespace game
