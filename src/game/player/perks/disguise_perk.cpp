#include "game/player/perks/disguise_perk.h"

#include <algorithm>
#include <cmath>

#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "game/base/vector2z.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_change.h"
#include "game/core/play/gameplay.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/enemies/kinds/zombies.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/perks/revive_perks.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/overhead_text.h"

namespace game {
namespace {
constexpr float kEndDelay = 1.0f / 6;  // fraction of redressDelay until the disguise comes off
constexpr float kCloudTime = 2;        // seconds
constexpr int kTextPriority = 5;
constexpr float kTextOverlap = 0.3f;  // seconds that the countdown's text outlasts the countdown

Character& Masked() { return *Character::instance; }

void PlayCloudFx(const Template* effect, SceneObject& parent) {
    if (effect) Destroy(Instantiate(*effect, &parent), kCloudTime);
}
}  // namespace

bool DisguisePerk::FindsWork() const {
    return std::ranges::any_of(EnemyCollection::AllEnemies(),
                               [](const Ref<EnemyFSM>& enemy) { return enemy && CanBeDisguised(*enemy); });
}

void DisguisePerk::OnStarted() {
    timerText_ = Masked().Object().GetComponentInChildren<OverheadText>();
    EnemyCollection::instance->EventEnemyKill.Add<&DisguisePerk::OnEnemyKill>(this);
    PlayerStatsHandler::instance->EventDamage.Add<&DisguisePerk::OnPlayerDamage>(this);
    Gameplay::EventFinished.Add<&DisguisePerk::OnPlayEnded>(this);
}

// The hero leaves the level in his disguise, and its countdown disappears.
void DisguisePerk::OnPlayEnded() {
    SetEnabled(false);
    if (!disguised_) return;
    if (uiTimer_) Destroy(uiTimer_->Object());
    if (timerText_) timerText_->Clear();
}

bool DisguisePerk::CanBeDisguised(const EnemyFSM& killed) {
    const bool excluded =
        dynamic_cast<const BossBaseFSM*>(&killed) || dynamic_cast<const RobotBossFsm*>(&killed) ||
        dynamic_cast<const GoldenJohnnyFSM*>(&killed) || dynamic_cast<const ZombieFSM*>(&killed);
    return !excluded && killed.GetSkinHost() && killed.GetSkinHost()->look;
}

void DisguisePerk::OnEnemyKill(EnemyFSM& killed) {
    if (CanBeDisguised(killed))
        SingletonTimer::AddTimer(redressDelay, this,
                                 [this, enemy = Ref(&killed)] { availableEnemyBodies_.push_back(enemy); });
}

void DisguisePerk::OnFrame() {
    if (!disguised_) return DisguiseToEnemy();
    // Changing the skin of a dead hero would make his body stand up, so the disguise comes off after his
    // revival.
    if (PlayerStatsHandler::instance->Dead()) return timer_->Stop();
    // The disguise's time stands still while play is stopped, as by a puzzle.
    timer_->enabled = Gameplay::going;
    if (Gameplay::atGuns || (ending_ && ending_->Fired())) return Undisguise();
    if (timer_->finished) return ScheduleUndisguiseIfPossible();
    ShowTimeLeft();
}

// --- putting it on

void DisguisePerk::DisguiseToEnemy() {
    if (PlayerStatsHandler::instance->Dead() || Gameplay::atGuns) return;
    for (size_t i = 0; i < availableEnemyBodies_.size(); ++i) {
        EnemyFSM* enemy = availableEnemyBodies_[i].Get();
        if (!enemy || !TryDisguise(*enemy)) continue;
        availableEnemyBodies_.erase(availableEnemyBodies_.begin() + static_cast<std::ptrdiff_t>(i));
        return;
    }
}

bool DisguisePerk::TryDisguise(EnemyFSM& enemy) {
    std::vector<SceneObject*> parts = SlicedEnemiesController::GetSlicedParts(enemy);
    if (parts.empty()) parts = {&enemy.HitBone()};
    for (SceneObject* part : parts) {
        const Vector2z way = Vector2z(part->Position()) - Vector2z(Masked().Object().Position());
        if (way.Magnitude() >= disguiseActivationRange) continue;
        Disguise(enemy, *part);
        return true;
    }
    return false;
}

void DisguisePerk::Disguise(EnemyFSM& disguisedTo, SceneObject& body) {
    disguised_ = true;
    PlayerTargetUnit::instance->Disguised = true;
    timer_ = SingletonTimer::AddTimer(disguiseLifeTime, this, nullptr);

    EnemySkinHost& skin = *disguisedTo.GetSkinHost();
    MeshMatSkinChange(skin.look).ChangeSkinOf(Masked().SkinHost());
    if (nakedSkin) {
        MeshMatSkinChange(nakedSkin).ChangeSkinOf(skin);
        SlicedEnemiesController::SetNakedIfPossible(disguisedTo, *nakedSkin);
    }
    skin.ActivateAddColor(skin.BodyRenderer().SharedMaterial());

    PlayCloudFx(disguiseStartedEffect, Masked().Object());
    PlayCloudFx(disguiseStartedEffect, body);
    if (!UITimerManager::instance || !timerText_) return;
    if (uiTimer_) Destroy(uiTimer_->Object());
    const Vec3 place = timerText_->GetIconTransform().Position() - Masked().Object().Position();
    uiTimer_ = &UITimerManager::AddTimer<UITimer>(Masked().Object(), place, timer_);
    uiTimer_->SetupVisual(true, false, true, timerBarColor);
}

void DisguisePerk::ShowTimeLeft() {
    if (!timerText_) return;
    const float left = timer_->TimeLeft();
    const std::string seconds = std::to_string(static_cast<int>(std::nearbyint(left)));
    timerText_->SetText(kTextPriority, seconds + " ", timerColor, left + kTextOverlap);
}

// --- taking it off

void DisguisePerk::ScheduleUndisguiseIfPossible() {
    if (disguised_ && !ending_) ending_ = SingletonTimer::AddTimer(redressDelay * kEndDelay, this, nullptr);
}

void DisguisePerk::Undisguise() {
    disguised_ = false;
    ending_.reset();
    PlayerTargetUnit::instance->Disguised = false;
    HeroSkins().GetSkinFromType(HeroManager::GetSelected()).skin->ChangeSkinOf(Masked().SkinHost());
    if (const auto* spareSkin = PlayerInventory::instance->TryGetPerkInstance<ImposterRevivePerk>())
        spareSkin->SetTexture();
    PlayCloudFx(disguiseEndedEffect, Masked().Object());
    if (timerText_) timerText_->Clear();
    timer_->Stop();
}

}  // namespace game
