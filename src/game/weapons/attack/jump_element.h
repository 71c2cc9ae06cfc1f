#pragma once
#include "game/weapons/attack/hero_leap.h"
#include "game/weapons/attack/weapon_parts.h"

namespace game {

class EnemyRagdoll;

// The hero leaps onto the target and hits all enemies around. Those who die of it lie flat on the floor.
class WeaponJumpAttackElement final : public IWeaponAttackElement {
public:
    float damage = 1;
    float hitImpulse = 5;
    LeapCurves leap;
    float damageRadius = 1.5f;                                        // metres
    const Template *onJumpEffect = nullptr, *onLandEffect = nullptr;  // may be null

    HitType GetHitType() const override { return HitType::Indirect; }
    void Init(float maxDistance) override;
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

private:
    Routine AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target);
    void LandOnTarget(IHittable* target, Vec3 targetPos, Vec3 toTargetDir, Vec3 initialPosition);
    void HitEnemy(EnemyFSM& enemy, Vec3 targetPos, Vec3 initialPosition);
    void ReportHit(IHittable& target, Vec3 initialPosition, Vec3 targetPos);
    static Routine Squash(Ref<EnemyFSM> enemy);

    std::optional<WeaponJumpAttackElementUtil> elementUtil_;
};

}  // namespace game
