#pragma once
#include "game/core/units/targets.h"

namespace game {

class EnemyFSM;
class PlayerProjectile;

// Hits a target in the hero's name, for the modifications of weapons.
void HitByHero(IHittable& target, HitType type, float damage, Vec3 impulse);

// The direction in which a hit flew, of length 1. Blows without a projectile go from the hero to the target.
Vec3 BlowDirection(const PlayerProjectile* projectile, const IHittable& target);
// Whether a projectile from `attackPosition` can hurt the enemy, in spite of his shield.
bool LetsProjectileThrough(const EnemyFSM& enemy, Vec3 attackPosition);
// Where the attack came from: the projectile, or the hero.
Vec3 AttackPosition(const PlayerProjectile* projectile);

// The enemy that was hit, while he still lives; null for anything else.
EnemyFSM* LivingEnemy(IHittable* target);

}  // namespace game
