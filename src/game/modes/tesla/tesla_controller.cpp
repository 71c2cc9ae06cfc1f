#include "game/modes/tesla/tesla_controller.h"

#include "engine/render/effects/particle_system.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/timer_service.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/tesla_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/modes/tesla/tesla_generator.h"
#include "game/modes/tesla/tesla_tower.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kHealthTolerance = 0.01f;  // fraction of the boss's full health
constexpr float kBossMarkerDelay = 0.5f;   // seconds
constexpr float kDomeTime = 0.3f;          // seconds in which the dome grows, and shrinks
}  // namespace

TeslaGenerator* TeslaController::ActiveGenerator() {
    return instance ? instance->curState_.TeslaGenerator.Get() : nullptr;
}

void TeslaController::OnStarted() {
    GameMode::EventIntroEnded.Add<&TeslaController::OnIntroEnded>(this);
    Gameplay::EventLost.Add<&TeslaController::StopHum>(this);
    std::ranges::stable_sort(states, std::ranges::greater(), &TeslaState::ActivationHealth);
    for (const TeslaState& state : states) state.TeslaGenerator->Disable();
    ShowShield(false);
    FindBoss();
}

void TeslaController::OnDestroyed() { StopHum(); }
void TeslaController::StopHum() { AudioManager::Stop(std::exchange(audioEmitter_, nullptr)); }

void TeslaController::FindBoss() {
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (!tesla_) tesla_ = dynamic_cast<TeslaBoss*>(enemy.Get());
    if (!tesla_) return;
    teslaDamageable_ = &tesla_->GetDamageable();
    teslaDamageable_->EventDamage.Add<&TeslaController::CheckHealth>(this);
    teslaDamageable_->EventDeath.Add<&TeslaController::OnBossDeath>(this);
}

void TeslaController::OnIntroEnded() {
    hpBar_ = dynamic_cast<UIBossHpBarTesla*>(GameModeController::GetUiHpBar());
    if (tesla_) Mark(tesla_->Object(), UIMarkerIcon::TeslaBoss);
}

// --- the shield

void TeslaController::CheckHealth(Component*, IHittable*, float, Vec3) {
    if (states.empty() || ActiveGenerator()) return;
    const float health = teslaDamageable_->Health() / teslaDamageable_->HealthMax();
    if (health - states.front().ActivationHealth > kHealthTolerance) return;
    curState_ = states.front();
    states.erase(states.begin());
    tesla_->EventAtPosition.Add<&TeslaController::RaiseShield>(this);
    tesla_->GoToPosition(shieldPosition->Position());
    SetVulnerable(false);
    if (hpBar_) hpBar_->SetLock();
    RemoveMarker();
}

void TeslaController::RaiseShield() {
    tesla_->EventAtPosition.Remove<&TeslaController::RaiseShield>(this);
    TeslaGenerator& generator = *curState_.TeslaGenerator;
    generator.EventDestroyed.AddOnce<&TeslaController::DropShield>(this);
    generator.Activate();
    ShowShield(true);
    audioEmitter_ = AudioManager::PlayAtPosition(AudioPlace::Tesla_Shield, shieldPosition->Position(), true);
    Mark(generator.Object(), UIMarkerIcon::Generator);
}

void TeslaController::DropShield() {
    StopHum();
    ShowShield(false);
    curState_ = {};
    if (hpBar_) hpBar_->Unlock();
    RemoveMarker();
    if (!tesla_) return;
    tesla_->ContinuePatrol();
    SetVulnerable(true);
    SingletonTimer::AddTimer(kBossMarkerDelay, tesla_.Get(), [this] {
        if (!tesla_->Died()) Mark(tesla_->Object(), UIMarkerIcon::TeslaBoss);
    });
}

void TeslaController::ShowShield(bool shown) {
    if (shieldFx) {
        if (shown) {
            shieldFx->Play();
        } else {
            shieldFx->Stop();
        }
    }
    if (!protection) return;
    protecting_.Stop();
    protection->SetActive(false);
    if (shown) {
        protecting_ = StartRoutine(Protect());
    } else {
        ShrinkAway(*dome, 0, kDomeTime, Ease::InBack);
    }
}

// Closes the shield only when the hero has stepped back: if he was locked in with the boss, he could never
// reach the generator.
Routine TeslaController::Protect() {
    const Vec3 middle = shieldPosition->Position();
    co_await Until([=, this] { return glm::distance(HeroPlace(), middle) > protectionRadius; });
    protection->SetActive(true);
    GrowIn(*dome, 0, kDomeTime, Ease::OutBack);
}

// While the boss is invulnerable, the hero doesn't even aim at him.
void TeslaController::SetVulnerable(bool vulnerable) {
    EnemyFSM* const boss[] = {tesla_.Get()};
    if (vulnerable) {
        EnemyCollection::AddEnemies(boss);
    } else {
        EnemyCollection::RemoveEnemies(boss);
    }
    teslaDamageable_->SetEnabled(vulnerable);
}

// The fight is won, so the towers must not kill the hero any more.
void TeslaController::OnBossDeath(Component*, IHittable*, float, Vec3) {
    RemoveMarker();
    for (TeslaTower* tower : Find<TeslaTower>()) tower->Disable();
}

// --- the marker that leads the player

void TeslaController::Mark(SceneObject& target, UIMarkerIcon icon) {
    RemoveMarker();
    if (UIMarkerFactory::instance) marker_ = &UIMarkerFactory::Create<UIMarker>(target, icon);
}

void TeslaController::RemoveMarker() {
    if (marker_) marker_->HideAndDestroy();
    marker_ = nullptr;
}

}  // namespace game
