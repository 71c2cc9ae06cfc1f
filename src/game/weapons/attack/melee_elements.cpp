#include "game/weapons/attack/melee_elements.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/flat_heights.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kBodyMiddle = 1.4f;  // metres above the feet
}

void WeaponMeleeAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    const Vec3 position = HittableTargeter::GetTransformPosition(&target);
    const Vec3 way = position - initialPosition;
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                  WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), -way);
    ApplySplashAttack(target, initialPosition, way);
    WeaponAttackElementUtil::RaiseHitNoise(position, target);
    EventHittedTarget(nullptr, &target);
    EventAttackedInstant(&target, initialPosition, position);
}

void WeaponMeleeAttackElement::ApplySplashAttack(const IHittable& excludedTarget, Vec3 initialPosition,
                                                 Vec3 direction) {
    for (EnemyFSM* enemy :
         EnemyCollection::instance->GetEnemies(initialPosition, splashDistance, true, true)) {
        const Vec3 way = enemy->Position() - initialPosition;
        if (enemy == &excludedTarget || !InConeXZ(way, splashDistance, splashAngle, direction)) continue;
        enemy->GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                      WeaponAttackElementUtil::CalculateHitImpulse(way + kUp * kBodyMiddle, hitImpulse));
        EventHittedTarget(nullptr, enemy);
    }
}

void WeaponSplashMeleeAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    WeaponMeleeAttackElement::AttackAtTarget(initialPosition, target);
    AoeDamage(initialPosition, target);
    if (sweep) ShowSweep(initialPosition);
}

// The hero strikes from the height of his hands, so he reaches a little less far on the floor.
void WeaponSplashMeleeAttackElement::ShowSweep(Vec3 initialPosition) const {
    const float floor = HeroPlace().y, height = initialPosition.y - floor;
    const float reach = std::sqrt(std::max(wideDistance * wideDistance - height * height, 0.0f));
    Instantiate(*sweep, nullptr, {SetY(initialPosition, floor + flat::kLight)},
                [=](SceneObject& ring) { ring.SetLocalScale(reach); });
}

void WeaponSplashMeleeAttackElement::AoeDamage(Vec3 initialPosition, const IHittable& target) {
    const Vec3 direction = Normalized(HittableTargeter::GetShootPosition(&target) - initialPosition);
    for (EnemyFSM* enemy :
         EnemyCollection::instance->GetEnemies(initialPosition, wideDistance, !throughWalls, true)) {
        const Vec3 way = enemy->Position() - initialPosition;
        if (enemy == &target || !InConeXZ(way, wideDistance, wideConeAngle, direction)) continue;
        enemy->GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), 1,
                      WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), Normalized(way));
    }
}

void WeaponSplashMeleeAttackElement::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::SplashAngle) wideConeAngle = std::any_cast<float>(value);
    if (type == WeaponModifyType::SplashDistance) wideDistance = std::any_cast<float>(value);
}

}  // namespace game
