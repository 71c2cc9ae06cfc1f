#include "game/weapons/visuals/weapon_visual.h"

#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "game/character/character_animations.h"
#include "game/core/effects/effect_players.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {

void WeaponVisual::InitAndPlace(WeaponGameplayController* gameplay, CharacterAnimations& animations,
                                PlayerSkinHost& host) {
    gameplay_ = gameplay;
    animations_ = &animations;
    host_ = &host;
    SetUpParts(parts, Object());
    AddParts(parts);
    PlaceTwins();
    parts.placer.SetHands(animations);
    host.weapon = this;
    host.EventSkinChanging.Add<&WeaponVisual::LeaveBones>(this);
    host.EventSkinChanged.Add<&WeaponVisual::PlaceAll>(this);
    if (!host.ShowsWeapon()) Show(false);  // the weapon appears together with the hero
    if (gameplay) FollowGameplay();
}

void WeaponVisual::SetUpParts(Parts& of, SceneObject& self) {
    of.self = &self;
    of.placer.Place(self, *host_);
    of.renderer.Init(self);
    of.aimer->Init(*host_);
    of.attackVisualiser->Init(self, *animations_);
    of.reloadVisualiser->Init(self);
    of.positionGiver.Init(*animations_, *of.attackVisualiser);
}

void WeaponVisual::FollowGameplay() {
    WeaponAttacker& attacker = gameplay_->attacker;
    attacker.AttackOrdered.Add<&WeaponVisual::OnAttackOrder>(this);
    attacker.AimStarted.Add<&WeaponVisual::OnAimStart>(this);
    attacker.AimEnded.Add<&WeaponVisual::OnAimEnd>(this);
    attacker.ProjectileLaunched.Add<&WeaponVisual::OnProjectileLaunch>(this);
    attacker.AttackedInstant.Add<&WeaponVisual::OnAttackInstant>(this);
    attacker.AnimationStopped.Add<&WeaponVisual::HoldPose>(this);
    attacker.AttackStarted.Add<&WeaponVisual::OnAttackStart>(this);
    attacker.SequenceStopped.Add<&WeaponVisual::LetPoseGo>(this);
    gameplay_->reloader->ReloadStarted.Add<&WeaponVisual::OnReloadStart>(this);
    gameplay_->reloader->ReloadTimeBecameKnown.Add<&WeaponVisual::OnReloadTimeBecomeKnown>(this);
}

// Takes the weapon off the hero's bones, as they may be destroyed with the old look, and their children with
// them.
void WeaponVisual::LeaveBones() {
    for (const Parts* part : allParts_)
        if (part->self) part->self->SetParent(nullptr);
}
void WeaponVisual::PlaceAll() {
    for (const Parts* part : allParts_)
        if (part->self && host_) part->placer.Place(*part->self, *host_);
}

void WeaponVisual::DestroySelf() {
    ReleaseHero();
    for (const Parts* part : allParts_)
        if (part->self) Destroy(*part->self);
}

void WeaponVisual::ReleaseHero() {
    LetPoseGo();
    if (!std::exchange(host_, nullptr)) return;
    for (const Parts* part : allParts_) {
        part->attackVisualiser->OnDestroy();
        part->aimer->OnDestroy();
    }
}

// --- every tick

void WeaponVisual::OnFrame() { shootTimer_ += Time::Delta(); }

void WeaponVisual::OnLateFrame() {
    for (const Parts* part : allParts_) part->aimer->OnLateUpdate();
}

void WeaponVisual::OnAimed() {
    for (Parts* part : allParts_) {
        part->aimer->OnAimed();
        part->attackVisualiser->OnAimed();
        part->positionGiver.OnAimed();
    }
}

// --- the course of an attack

void WeaponVisual::HoldPose() {
    if (speedBeforePose_) return;
    speedBeforePose_ = animations_->AnimatorSpeed();
    animations_->SetAnimatorSpeed(0);
}

void WeaponVisual::LetPoseGo() {
    if (speedBeforePose_ && animations_) animations_->SetAnimatorSpeed(*speedBeforePose_);
    speedBeforePose_.reset();
}

void WeaponVisual::OnAttackOrder(IHittable* target) { parts.attackVisualiser->StartAttackAnimation(target); }

void WeaponVisual::OnAimStart(IHittable* target) {
    parts.aimer->EnableAiming();
    parts.aimer->ChangeAimToTarget(target);
}

void WeaponVisual::OnAimEnd() {
    for (const Parts* part : allParts_) part->aimer->DisableAiming(true);
}

void WeaponVisual::OnProjectileLaunch(PlayerProjectile* projectile) { ShowLaunch(parts, projectile); }
void WeaponVisual::OnAttackInstant(IHittable* target, Vec3 startPos, Vec3 endPos) {
    ShowInstantAttack(parts, target, startPos, endPos);
}

// Of several hits at nearly the same time only the first is shown.
bool WeaponVisual::MayShowAttack() {
    if (shootTimer_ < kMinTimeBetweenHitsToVisualize) return false;
    shootTimer_ = 0;
    return true;
}

void WeaponVisual::ShowLaunch(Parts& with, PlayerProjectile* projectile) {
    if (!MayShowAttack()) return;
    with.attackVisualiser->ProjectileAttack(projectile);
    if (IHittable* target = projectile->TargetHittable.Get()) {
        with.aimer->ChangeAimToTarget(target);
    } else {
        with.aimer->ChangeAimToDir(projectile->TargetDirection);
    }
}

void WeaponVisual::ShowInstantAttack(Parts& with, IHittable* target, Vec3 startPos, Vec3 endPos) {
    if (!MayShowAttack()) return;
    with.attackVisualiser->InstantAttack(target, startPos, endPos);
    with.aimer->ChangeAimFromToShoot(target, startPos, endPos);
}

void WeaponVisual::OnReloadStart() {
    for (const Parts* part : allParts_) part->reloadVisualiser->SetAsEmpty();
}
void WeaponVisual::OnReloadTimeBecomeKnown(float timeTillReload) {
    for (const Parts* part : allParts_) part->reloadVisualiser->AnimateReloading(timeTillReload);
}

// --- called by other code

Vec3 WeaponVisual::GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const {
    return parts.positionGiver.GetShootStartPosition(weaponPosition, direction);
}

void WeaponVisual::Show(bool visible) {
    for (Parts* part : allParts_) part->renderer.Show(visible);
    if (!gameplay_) return;
    if (SceneObject* companion = gameplay_->attacker.attackElement->AdditionalWeaponObject())
        companion->SetActive(visible);
}
void WeaponVisual::SetAsUI() {
    for (Parts* part : allParts_) part->renderer.SetAsUI();
}
void WeaponVisual::DisableShadows() {
    for (Parts* part : allParts_) part->renderer.DisableShadows();
}
void WeaponVisual::SetInSmoke(bool inSmoke) {
    for (Parts* part : allParts_) part->renderer.SetInSmoke(inSmoke);
}

void WeaponVisual::SetAttackAnimationStyle(int style) { parts.attackVisualiser->SetAnimationStyle(style); }
void WeaponVisual::ChangeAttackStartedEffect(std::shared_ptr<IEffect> effect) {
    for (const Parts* part : allParts_) part->attackVisualiser->ChangeAttackStartedEffect(effect);
}
void WeaponVisual::ChangeAttackEffect(std::shared_ptr<IEffect> effect) {
    for (const Parts* part : allParts_) part->attackVisualiser->ChangeAttackEffect(effect);
}

}  // namespace game
