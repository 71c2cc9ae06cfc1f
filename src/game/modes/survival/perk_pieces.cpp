#include "game/modes/survival/perk_pieces.h"

#include "engine/physics/collider.h"
#include "engine/scene/world.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game::survival {

void Mine::OnTriggerEnter(Collider& other) {
    if (activated_ || !other.Object().GetComponent<EnemyFSM>()) return;
    activated_ = true;
    config.Explosion.Explode(Object().Position() + kUp, PlayerTargetUnit::instance.Get());
    engine::Destroy(Object());
}

void SawProjectile::OnTriggerEnter(Collider& other) {
    auto* unit = other.Object().GetComponent<ITarget>();
    if (!unit || unit->Role() != UnitRole::Enemy) return;
    const Vec3 way = unit->Position() - HeroPlace();
    unit->GetHit(HitType::Projectile, PlayerTargetUnit::instance.Get(), config.Damage,
                 Normalized(way) * config.HitImpulse);
}

}  // namespace game::survival
