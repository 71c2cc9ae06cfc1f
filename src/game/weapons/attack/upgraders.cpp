#include "game/weapons/attack/upgraders.h"

#include "game/base/timer_service.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/attack/weapon_modification.h"

namespace game {
namespace {
// Seconds in which an upgrade can disable the weapon's own modifications.
constexpr float kIntrinsicDelay = 0.15f;
}  // namespace

void WeaponUpgrader::Init(WeaponGameplayController& controller, WeaponAttacker& attacker) {
    controller_ = &controller;
    attacker.ProjectileLaunched.Add<&WeaponUpgrader::OnLaunch>(this);
    attacker.EventHittedTarget.Add<&WeaponUpgrader::OnHit>(this);
    SingletonTimer::AddTimer(kIntrinsicDelay, &controller, [this] { ApplyIntrinsicMods(); });
}

void WeaponUpgrader::OnLaunch(PlayerProjectile* projectile) { ProjectileLaunched(*controller_, projectile); }
void WeaponUpgrader::OnHit(PlayerProjectile* projectile, IHittable* target) {
    TargetHitted(*controller_, projectile, target);
}

void WeaponUpgrader::ApplyIntrinsicMods() {
    for (IWeaponModification* modification : std::vector(intrinsicMods))
        ApplyWeaponModification(*modification);
}

void WeaponUpgrader::ApplyWeaponModification(IWeaponModification& modification) {
    modification.OnUpgradeApply(*controller_);
    TargetHitted.Add<&IWeaponModification::OnHit>(&modification);
    ProjectileLaunched.Add<&IWeaponModification::OnProjectileLaunch>(&modification);
}

void WeaponUpgrader::DropWeaponModification(IWeaponModification& modification) {
    TargetHitted.Remove<&IWeaponModification::OnHit>(&modification);
    ProjectileLaunched.Remove<&IWeaponModification::OnProjectileLaunch>(&modification);
}

void WeaponModificationUpgrader::UpgradeWith(std::span<IWeaponModification* const> upgrades) {
    upgraded_ = !upgrades.empty();
    for (IWeaponModification* upgrade : upgrades) ApplyWeaponModification(*upgrade);
}

void WeaponUpgradeWirthReplace::UpgradeWith(std::span<IWeaponModification* const> upgrades) {
    if (upgrades.empty()) return;
    for (IWeaponModification* own : std::exchange(intrinsicMods, {})) DropWeaponModification(*own);
    for (IWeaponModification* upgrade : upgrades) ApplyWeaponModification(*upgrade);
}

}  // namespace game
