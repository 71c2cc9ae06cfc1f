#include "game/weapons/attack/weapon_controller.h"

#include "engine/core/time.h"

namespace game {

void WeaponGameplayController::Init(const IShootPositionGiver& positionGiver) {
    targetChecker->Init();
    upgrader->Init(*this, attacker);
    attacker.Init(*this, positionGiver, targetChecker->MaxAttackDistance());
    reloader->Init(attacker);
    attacker.AttackStarted.Add<&WeaponGameplayController::OnAttackStarted>(this);
}

bool WeaponGameplayController::CanAttack(IHittable& target, Vec3 myPosition) const {
    return reloader->IsReady() &&
           targetChecker->CanAttack(target, GetHitType(), myPosition, attacker.attackDelay);
}

void WeaponGameplayController::StartAttack(IHittable& target) {
    attacker.StartAttack(target, targetChecker->GetTargetingDelayCoefficient(),
                         targetChecker->GetHitDelayCoefficient());
}

bool WeaponGameplayController::IsMagnetic() const {
    return magneter->IsWeaponMagnetic(reloader->IsReady(), attacker.attackDelay);
}

Vec2 WeaponGameplayController::GetMagneticForce(const EnemyFSM& enemy, Vec3 playerPosition) const {
    return magneter->GetWeaponMagneticForce(enemy, GetHitType(), playerPosition);
}

void WeaponGameplayController::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    attacker.ApplyStatsModification(type, value);
    targetChecker->ApplyStatsModification(type, value);
    reloader->ApplyStatsModification(type, value);
    EventModified();
}

void WeaponGameplayController::OnLateFrame() { reloader->ReloadUpdate(Time::Delta()); }

}  // namespace game
