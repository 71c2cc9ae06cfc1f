#include "game/weapons/visuals/dual_visuals.h"

#include "engine/scene/world.h"

namespace game {
namespace {
constexpr float kSheatheDelay = 1;  // seconds after the hero last drew back to strike
}  // namespace

void WeaponVisualDuals::TakeParts(const Template& of, Parts& into) {
    SceneObject& twin = Instantiate(of);
    WeaponVisual& visual = *twin.GetComponent<WeaponVisual>();
    into = std::move(visual.parts);
    Destroy(visual);
    SetUpParts(into, twin);
}

void WeaponVisualDuals::PlaceTwins() {
    TakeParts(*twinPrefab, twinParts_);
    AddParts(twinParts_);
}

Vec3 WeaponVisualDuals::GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const {
    if (!alternateHandsInAttack) return WeaponVisual::GetShootStartPosition(weaponPosition, direction);
    return Current().positionGiver.GetShootStartPosition(weaponPosition, direction);
}

void WeaponVisualDuals::OnAimStart(IHittable* target) {
    Current().aimer->EnableAiming();
    Current().aimer->ChangeAimToTarget(target);
}

void WeaponVisualDuals::OnProjectileLaunch(PlayerProjectile* projectile) {
    if (!alternateHandsInAttack) return WeaponVisual::OnProjectileLaunch(projectile);
    Previous().aimer->DisableAiming(false);
    ShowLaunch(Current(), projectile);
    ++counter_;
}

void WeaponVisualDuals::OnAttackInstant(IHittable* target, Vec3 startPos, Vec3 endPos) {
    if (!alternateHandsInAttack) return WeaponVisual::OnAttackInstant(target, startPos, endPos);
    Previous().aimer->DisableAiming(false);
    Current().aimer->EnableAiming();
    ShowInstantAttack(Current(), target, startPos, endPos);
    ++counter_;
}

void WeaponVisualKatanas::PlaceTwins() {
    WeaponVisualDuals::PlaceTwins();
    TakeParts(*leftBackWeaponPrefab, leftBackParts_);
    TakeParts(*rightBackWeaponPrefab, rightBackParts_);
    AddParts(leftBackParts_);
    AddParts(rightBackParts_);
    TakeInHands(false);
}

void WeaponVisualKatanas::TakeInHands(bool taken) {
    weaponsTaken_ = taken;
    if (!currentVisible_) return;
    WeaponVisualDuals::Show(taken);
    leftBackParts_.renderer.Show(!taken);
    rightBackParts_.renderer.Show(!taken);
}

void WeaponVisualKatanas::Show(bool visible) {
    currentVisible_ = visible;
    if (visible) {
        TakeInHands(weaponsTaken_);
    } else {
        WeaponVisualDuals::Show(false);
    }
}

void WeaponVisualKatanas::OnAttackOrder(IHittable* target) {
    WeaponVisualDuals::OnAttackOrder(target);
    TakeInHands(true);
    if (sheatheTimer_) sheatheTimer_->Stop();
    sheatheTimer_ = SingletonTimer::AddTimer(kSheatheDelay, this, [this] { TakeInHands(false); });
}

}  // namespace game
