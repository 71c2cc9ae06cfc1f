#pragma once
#include "game/core/units/targets.h"

namespace game {

class EnemyFSM;
class PlayerProjectile;

// How modifications hurt: in the hero's name.
void HitByHero(IHittable& target, HitType type, float damage, Vec3 impulse);

// The direction in which a hit flew, one unit long. Blows without a projectile go from the hero to the
// target.
Vec3 BlowDirection(const PlayerProjectile* projectile, const IHittable& target);
// Whether his shield or skin lets a projectile through that came from there.
bool LetsProjectileThrough(const EnemyFSM& enemy, Vec3 attackPosition);
// Where the attack came from: the projectile, or the hero.
Vec3 AttackPosition(const PlayerProjectile* projectile);

// The enemy that was hit, while he still lives; null for anything else.
EnemyFSM* LivingEnemy(IHittable* target);

}  // namespace game
