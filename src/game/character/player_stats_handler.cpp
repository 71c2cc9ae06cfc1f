#include "game/character/player_stats_handler.h"

#include <cmath>

#include "engine/animation/ragdoll.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/game_speed.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/joystick.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/level_exit.h"
#include "game/core/save/states_hero.h"
#include "game/core/sound/audio_manager.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/overhead_text.h"

namespace game {
namespace {
constexpr float kLeastDamage = 0.00001f;
constexpr float kArmorPerHit = 1;
constexpr float kBarTimeAfterRevive = 1.5f;  // seconds
constexpr float kDeathSpeed = 0.5f;          // time scale while the dying hero falls
constexpr Vec3 kDeathLift = kUp * 5.0f;      // metres a second
constexpr float kThrowFactor = 0.45f;        // on the velocity that throws the dying hero's body
constexpr float kLyingHeight = 0.12f;        // metres from the floor to the hips of the lying hero

// A hero who is nearly dead takes less damage. Health is given as a fraction of the maximum.
constexpr float kGraceHealth = 0.4f;
constexpr float kGraceTime = 0.3f;  // seconds without damage after a hit
constexpr float kWeakHealth = 0.3f, kWeakDamage = 0.75f;
constexpr float kFaintHealth = 0.15f, kFaintDamage = 0.55f;
}  // namespace

// --- life of the component

void PlayerStatsHandler::OnCreated() {
    body_ = GetComponent<Rigidbody>();
    collider_ = GetComponent<Collider>();
    skinHost_ = GetComponent<PlayerSkinHost>();
    armorMax_ = startArmorMax_;
    startPlace_ = Object().Position();
    // Subscribed before all other handlers: at the last exit of a contract another one clears the saved run,
    // and saving after that would undo it.
    LevelExit::EventPlayerEnterStarted.Add<&PlayerStatsHandler::SaveHealthArmor>(this);
    LevelExit::EventPlayerEnterStarted.Add<&PlayerStatsHandler::IgnoreHits>(this);
}

void PlayerStatsHandler::OnStarted() {
    LoadSaved();
    UpdateHealthBar();
    EventHealthChange();
    Gameplay::EventContractStarted.Add<&PlayerStatsHandler::OnContractGameplayStart>(this);
    Gameplay::EventFinished.Add<&PlayerStatsHandler::FadeBar>(this);
    if (Gameplay::startsContract) {
        FadeBar();
    } else {
        ShowHealthBar();
    }
}

void PlayerStatsHandler::OnFrame() {
    if (Object().Position().y < kLowestPlace) {
        Death(-kForward, true);
        if (CameraController2::instance) CameraController2::instance->SetEnabled(false);
        return;
    }
    const bool steered = Joystick::instance && Joystick::instance->Appeared();
    const bool nearlyDead = health_ < kLowHealth;
    if (!Gameplay::going || !steered || !autoFade_ || nearlyDead) return;
    barTimer_ -= Time::Delta();
    if (barTimer_ < 0) FadeBar();
}

// --- hits

void PlayerStatsHandler::GetHit(HitType hitType, Component* source, float damage, Vec3 impulse) {
    if (!Enabled() || exitEntered_) return;
    damage *= Gameplay::harm;
    EventPreDamage(hitType, source, damage);
    if (damage < kLeastDamage) return;
    DoDamage(damage, impulse);
    if (dead_) return;
    EventDamage(hitType, source, damage);
    if (hitType != HitType::Indirect && showBlood) ShowBloodAlong(impulse);
}

void PlayerStatsHandler::DoDamage(float damage, Vec3 impulse) {
    DamageThroughArmor(damage);
    CheatDamage(damage);
    health_ -= damage;
    if (health_ > 0) SaveHealthArmor();  // after a defeat other code sets the health for the next level
    ShowHealthBar();
    if (health_ <= 0) Death(impulse, false);
    AudioManager::PlayAtPosition(AudioPlace::Player_Hit, Object().Position());
}

void PlayerStatsHandler::DamageThroughArmor(float& damage) {
    if (armor_ <= 0) return;
    armor_ = std::max(armor_ - std::min(damage, kArmorPerHit), 0.0f);
    damage = 0;
}

void PlayerStatsHandler::CheatDamage(float& damage) {
    const double now = Time::SinceLevelLoad();
    if (health_ < kGraceHealth * healthMax_ && now < graceEnd_) damage = 0;

    if (health_ - damage < kFaintHealth * healthMax_) {
        damage *= kFaintDamage;
    } else if (health_ - damage < kWeakHealth * healthMax_) {
        damage *= kWeakDamage;
    }

    PrefsWrapperDeepSaveBool& cheated = CharacterState::instance->Cheated;
    if (health_ - damage < 0 && !cheated.Value()) {
        damage = GetCheatDeathDamage(damage);
        cheated.SetValue(true);
    }
    if (damage > 0) graceEnd_ = now + kGraceTime;
}

float PlayerStatsHandler::GetCheatDeathDamage(float damage) const {
    return health_ < damage / 2 ? damage / 4 : damage / 2;
}

void PlayerStatsHandler::ShowBloodAlong(Vec3 direction) {
    PSPool::Play(PSType::Blood, skinHost_->HitBone().Position(), LookRotation(direction));
}

// --- death and after

void PlayerStatsHandler::Death(Vec3 impulse, bool noBlood) {
    if (dead_) return;
    Object().SetActive(true);
    StartRoutine(Die(impulse, noBlood));
}

Routine PlayerStatsHandler::Die(Vec3 impulse, bool noBlood) {
    dead_ = true;
    const Vec3 fall = body_->Velocity();
    SetEnabled(false);
    if (Character::instance) Character::instance->SetEnabled(false);
    collider_->SetEnabled(false);
    co_await NextTick();

    skinHost_->Ragdoll().GoLimp((fall + impulse + kDeathLift) * kThrowFactor);
    body_->SetVelocity(kZero);
    body_->SetKinematic(true);
    GameSpeed::Set(kDeathSpeed);
    EventDeath();
    UpdateHealthBar();
    FadeBar();
    if (aboveHim) aboveHim->SetActive(false);
    if (!noBlood && showBlood) ShowBloodAlong(kUp);
    AudioManager::PlayAtPosition(AudioPlace::Player_Death, Object().Position());
}

void PlayerStatsHandler::Revive() {
    if (CameraController2::instance) CameraController2::instance->SetEnabled(true);
    SetEnabled(true);
    dead_ = false;
    if (Character::instance) Character::instance->Activate(false);
    collider_->SetEnabled(true);
    SetAsAnimator();
    SetRevivePrefs();
    EventRevive();
    SetRevivePrefs();  // once more, as the handlers may have changed the hero's health
    ShowHealthBar();
    barTimer_ = kBarTimeAfterRevive;
    if (overheadText) overheadText->Clear();
    if (aboveHim) aboveHim->SetActive(true);
}

// Where the hero's body lies. If he couldn't walk there, as over a wall or off an edge: as far as he could
// walk straight towards it. If he fell out of the level: where he began.
Vec3 PlayerStatsHandler::FindPlaceToRise() const {
    const Vec3 fell = Object().Position(), lies = skinHost_->RootBone().Object().Position();
    if (fell.y < kLowestPlace) return startPlace_;
    Navigation& ways = Navigation::Current();
    const NavigationPath way = ways.CalculatePath(fell, lies);
    if (way.status == PathStatus::Complete) return SetY(way.corners.back(), 0);
    NavigationEdge edge{fell};
    ways.IsStraightWay(fell, lies, &edge);
    return SetY(edge.point, 0);
}

void PlayerStatsHandler::SetAsAnimator() {
    if (skinHost_->Ragdoll().IsLimp()) {
        body_->Teleport(FindPlaceToRise());
        // Puts the hips there, too; otherwise the body would slide there as the hero stands up.
        skinHost_->RootBone().Object().SetLocalPosition(kUp * kLyingHeight);
    }
    skinHost_->Ragdoll().StandUp();
    body_->SetKinematic(false);
    body_->SetVelocity(kZero);
    GameSpeed::Set(GameSpeed::kPlay);
}

void PlayerStatsHandler::SetRevivePrefs() {
    AddHealthArmor(healthMax_ - health_, 0);  // fills up from any value, however far below 0
    SaveHealthArmor();
}

// --- health and armour

void PlayerStatsHandler::AddHealthArmor(float health, float armor) {
    health_ = std::min(health_ + health, healthMax_);
    armor_ = std::min(armor_ + armor, armorMax_);
    UpdateHealthBar();
    EventHealthChange();
}

void PlayerStatsHandler::AddHealthArmorMax() {
    ShowHealthBar();
    AddHealthArmor(healthMax_, armorMax_);
}

void PlayerStatsHandler::LoadSaved() {
    healthMax_ = heroHealth();
    SetSavedDefaults();
    TakeSaved();
}

void PlayerStatsHandler::SetSavedDefaults() {
    CharacterState::instance->Health.SetDefaultValue(healthMax_);
    CharacterState::instance->HealthMax.SetDefaultValue(healthMax_);
    CharacterState::instance->Armor.SetDefaultValue(0);
}

// A stash that was never filled, or a damaged save, may hold impossible values; they are replaced.
void PlayerStatsHandler::TakeSaved() {
    const float savedMax = CharacterState::instance->HealthMax.Value();
    const float part = CharacterState::instance->Health.Value() / (savedMax > 0 ? savedMax : healthMax_);
    const float armor = CharacterState::instance->Armor.Value();
    health_ = part > 0 && part <= 1 ? part * healthMax_ : healthMax_;
    armor_ = armor > 0 && std::isfinite(armor) ? armor : 0;
}

void PlayerStatsHandler::SaveHealthArmor() {
    CharacterState::instance->SetHealth(health_, healthMax_);
    CharacterState::instance->Armor.SetValue(armor_);
}

void PlayerStatsHandler::ResetState() {
    CharacterState& saved = *CharacterState::instance;
    const float full = instance ? instance->heroHealth() : saved.Health.DefaultValue();
    saved.SetHealth(full, full);
    saved.Armor.SetValue(0);
}

void PlayerStatsHandler::ResetStateWithUpdate() {
    ResetState();
    TakeSaved();
    EventHealthChange();
    UpdateHealthBar();
}

void PlayerStatsHandler::TransferHealthProportions() {
    const float part = HealthPercentage();
    healthMax_ = heroHealth();
    health_ = part * healthMax_;
    SaveHealthArmor();
    UpdateHealthBar();
}

void PlayerStatsHandler::OnContractGameplayStart() {
    healthMax_ = heroHealth();
    SetSavedDefaults();
    CharacterState::instance->SetHealth(healthMax_, healthMax_);
    CharacterState::instance->Armor.SetValue(armor_);
}

// --- the bar above the hero

void PlayerStatsHandler::UpdateHealthBar() {
    if (health_ < kLowHealth) barTimer_ = healthBarShowTime;
    if (!healthBar) return;
    const float extraMax = std::max(armorMax_ - startArmorMax_, 0.01f);
    healthBar->UpdateHealth(Clamp01(health_ / healthMax_), Clamp01(armor_ / startArmorMax_),
                            Clamp01((armor_ - startArmorMax_) / extraMax));
}

void PlayerStatsHandler::ShowHealthBar() {
    if (healthBar && !dead_) healthBar->AppearHealth();
    UpdateHealthBar();
    barTimer_ = healthBarShowTime;
}

void PlayerStatsHandler::FadeBar() {
    if (healthBar) healthBar->FadeHealth();
}

void PlayerStatsHandler::HideBarAndFeedbackOnLevel(bool show) {
    if (healthBar) healthBar->HideForever(!show);
    if (overheadText) overheadText->HideForever(!show);
}

}  // namespace game
