#include "game/weapons/attack/target_checkers.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"

namespace game {
namespace {
Vec3 GroundWay(const IHittable& target, Vec3 from) { return SetY(target.HitBone().Position() - from, 0); }
}  // namespace

IHittable* ThroughWallsTargeting::FindEnemy(Vec3 fromPosition, float maxDistance) {
    const EnemyCollection& enemies = *EnemyCollection::instance;
    walledIn_ = false;
    IHittable* nearest = enemies.GetNearestWithLevelTargets(fromPosition);
    if (nearest && glm::length(SetY(nearest->HitBone().Position(), 0) - fromPosition) <= maxDistance)
        return nearest;
    return enemies.GetNearestWithoutOcclusion(fromPosition, walledIn_);
}

WeaponTargeting* WeaponTargetCheckerBasic::Targeting() const {
    return weaponTargetingMod ? weaponTargetingMod->targeting.get() : nullptr;
}

void WeaponTargetCheckerBasic::Init() {
    if (WeaponTargeting* targeting = Targeting()) targeting->Init();
}

IHittable* WeaponTargetCheckerBasic::FindPotentialTarget(Vec3 fromPosition) {
    if (WeaponTargeting* targeting = Targeting()) return targeting->FindEnemy(fromPosition, attackDistance);
    return EnemyCollection::instance->GetNearestWithLevelTargets(fromPosition);
}

bool WeaponTargetCheckerBasic::CanAttack(IHittable& target, HitType hitType, Vec3 myPosition,
                                         float attackDelay) const {
    const Vec3 way = GroundWay(target, myPosition);
    if (const auto* enemy = dynamic_cast<const EnemyFSM*>(&target)) {
        if (hitType == HitType::Melee && !enemy->IsMagnetic() && dynamic_cast<const ZombieBaseFSM*>(enemy))
            return InConeXZ(way, startAttackDistanceForNonMagnetic, startAttackAngleForNonMagnetic,
                            Character::instance->Object().Forward());
        if (!enemy->GetDamageable().CanBeHit(hitType, -Normalized(way))) return false;
    }
    return glm::length(way) < GetDistance(attackDelay);
}

float WeaponTargetCheckerBasic::GetDistance(float attackDelay) const {
    const WeaponTargeting* targeting = Targeting();
    return (attackDistance + Character::instance->GetRunSpeed() * attackDelay) *
           (targeting ? targeting->GetAttackDistanceCoefficient() : 1);
}

float WeaponTargetCheckerBasic::GetTargetingDelayCoefficient() const {
    const WeaponTargeting* targeting = Targeting();
    return targeting ? targeting->GetTargetingDelayCoefficient() : 1;
}

float WeaponTargetCheckerBasic::GetHitDelayCoefficient() const {
    const WeaponTargeting* targeting = Targeting();
    return targeting ? targeting->GetHitDelayCoefficient() : 1;
}

void WeaponTargetCheckerBasic::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::ShootDistance) attackDistance = std::any_cast<float>(value);
    if (type == WeaponModifyType::WeaponTargeting)
        weaponTargetingMod = std::any_cast<const WeaponTargetingSO*>(value);
}

bool WeaponTargetCheckerAlwaysHit::CanAttack(IHittable& target, HitType, Vec3 myPosition,
                                             float attackDelay) const {
    return glm::length(GroundWay(target, myPosition)) < GetDistance(attackDelay);
}

}  // namespace game
