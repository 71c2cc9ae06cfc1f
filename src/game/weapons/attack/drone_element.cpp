#include "game/weapons/attack/drone_element.h"

#include "engine/scene/world.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/hero_place.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/attack/weapon_drone.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {

void WeaponMeleePlusDroneElement::Init(float) {
    if (!drone_) drone_ = &Instantiate(*dronePrefab, nullptr, {HeroPlace()});
}

void WeaponMeleePlusDroneElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    const Vec3 position = HittableTargeter::GetTransformPosition(&target);
    const Vec3 way = position - initialPosition;
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                  WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), -way);
    WeaponAttackElementUtil::RaiseHitNoise(position, target);
    EventAttackedInstant(&target, initialPosition, position);
}

void WeaponMeleePlusDroneElement::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type != WeaponModifyType::Range || !drone_) return;
    if (auto* drone = drone_->GetComponent<IWeaponDrone>())
        drone->SetDroneAttackRange(std::any_cast<float>(value));
}

}  // namespace game
