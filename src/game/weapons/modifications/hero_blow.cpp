#include "game/weapons/modifications/hero_blow.h"

#include "engine/scene/scene_object.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {

void HitByHero(IHittable& target, HitType type, float damage, Vec3 impulse) {
    target.GetHit(type, PlayerTargetUnit::instance.Get(), damage, impulse);
}

Vec3 AttackPosition(const PlayerProjectile* projectile) {
    return projectile && !projectile->Expired() ? projectile->Object().Position() : HeroPlace();
}

Vec3 BlowDirection(const PlayerProjectile* projectile, const IHittable& target) {
    if (projectile && !projectile->Expired()) return Normalized(projectile->GetFlightDirection());
    return Normalized(HittableTargeter::GetTransformPosition(&target) - HeroPlace());
}

bool LetsProjectileThrough(const EnemyFSM& enemy, Vec3 attackPosition) {
    return enemy.GetDamageable().CanBeHit(HitType::Projectile, Normalized(attackPosition - enemy.Position()));
}

EnemyFSM* LivingEnemy(IHittable* target) {
    auto* enemy = dynamic_cast<EnemyFSM*>(target);
    return enemy && !enemy->Expired() && !enemy->Died() ? enemy : nullptr;
}

}  // namespace game
