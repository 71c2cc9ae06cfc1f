#include "game/modes/sniper/sniper_animation.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/player_stats_handler.h"
#include "game/modes/sniper/sniper_shooter.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_weapon.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {
constexpr float kStepTime = 0.3f;  // seconds, like the two below
constexpr float kKneelTime = 1, kTakingOutTime = 2;
constexpr const char* kIdle = "Sniper_idle";
constexpr const char* kPlayerCaseOpening = "Sniper_case_opening";
constexpr const char* kRaisingArms = "Sniper_raising_arms";
constexpr const char* kRecharge = "Sniper_recharge";
constexpr const char* kRun = "Run";
}  // namespace

void RifleCaseLid::Turn(float angle) {
    tween::Kill(&Object());
    tween::RotateLocal(Object(), {angle, 0, 0}, openTime).SetEase(Ease::OutBack);
}

void SniperAnimation::OnStarted() {
    SniperShooter::EventSnipingEntered.Add<&SniperAnimation::RaiseRifle>(this);
    SniperShooter::EventSnipingExited.Add<&SniperAnimation::LowerRifle>(this);
    SniperShooter::EventReloadStarted.Add<&SniperAnimation::Recharge>(this);
    SniperShooter::EventAllTargetsKilled.Add<&SniperAnimation::Run>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&SniperAnimation::OnHeroDeath>(this);
}

// --- the case

void SniperAnimation::OnZoneEnter(std::function<void()> onArmed) {
    skinHost_ = &Character::instance->SkinHost();
    characterAnimations_ = &Character::instance->Animations();
    HoldOwnWeapon(false);  // puts the hero's own weapon away; its drone would fly through the view
    entering_ = StartRoutine(Enter(std::move(onArmed)));
}

Routine SniperAnimation::Enter(std::function<void()> onArmed) {
    StepTo(*data_.OpeningCaseTransform);
    co_await Seconds(kStepTime);
    Play(kPlayerCaseOpening);
    co_await Seconds(kKneelTime);
    data_.CaseAnimator->SetEnabled(true);
    co_await Seconds(kTakingOutTime);
    StepTo(*data_.AfterOpeningCaseTransform);
    TakeRifle();
    onArmed();
}

void SniperAnimation::StepTo(const SceneObject& place) {
    SceneObject& hero = Character::instance->Object();
    tween::Move(hero, place.Position(), kStepTime);
    tween::Rotate(hero, ToEuler(place.Rotation()), kStepTime);
}

void SniperAnimation::HoldOwnWeapon(bool held) {
    const PlayerWeapon* own = PlayerInventory::instance->CurrentWeaponInstance();
    if (!own) return;
    WeaponVisual& weapon = own->Visual();
    Character::instance->SkinHost().weapon = held ? &weapon : nullptr;
    weapon.Show(held);
    if (held) weapon.parts.placer.SetHands(Character::instance->Animations());
}

void SniperAnimation::TakeRifle() {
    curWeapon_ = &PlayerWeapon::CreateWeaponSniperRifle(*sniperRiflePrefab, *skinHost_, *characterAnimations_)
                      .Visual();
    data_.SniperRifle->SetActive(false);
    Play(kIdle);
}

void SniperAnimation::OnZoneExit() {
    entering_.Stop();
    if (data_.CaseAnimator) data_.CaseAnimator->SetEnabled(false);
    if (data_.SniperRifle) data_.SniperRifle->SetActive(true);
    if (curWeapon_) curWeapon_->DestroySelf();
    curWeapon_ = nullptr;
    HoldOwnWeapon(true);
}

// --- the rifle in the hero's hands

void SniperAnimation::Play(const char* state) { characterAnimations_->Animator().Play(state, 0, kStepTime); }

// Hides the hero, who would stand in the way of the scope's view.
void SniperAnimation::RaiseRifle() {
    Play(kRaisingArms);
    skinHost_->ToggleRenderers(false);
}

void SniperAnimation::LowerRifle() {
    skinHost_->ToggleRenderers(true);
    Play(kIdle);
}

void SniperAnimation::Recharge(float) { Play(kRecharge); }

void SniperAnimation::Run() {
    if (!skinHost_) return;
    skinHost_->ToggleRenderers(true);
    Play(kRun);
}

void SniperAnimation::OnHeroDeath() {
    entering_.Stop();
    if (skinHost_) skinHost_->ToggleRenderers(true);
}

}  // namespace game
