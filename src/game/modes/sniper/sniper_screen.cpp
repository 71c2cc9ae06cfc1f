#include "game/modes/sniper/sniper_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/character/player_stats_handler.h"
#include "game/character/steering.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/ui/hud/text_announcer.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kFadeTime = 0.5f, kScopeLeaveTime = 0.3f;  // seconds
constexpr float kWordsBelowAim = -830;                     // canvas units by which messages are moved

void SetSeen(CanvasGroup& group, bool seen) {
    tween::Kill(&group);
    group.Object().SetActive(seen);
    group.alpha = seen;
}

void ShiftWords(float height) {
    if (UITextAnnouncer::instance) UITextAnnouncer::instance->shift = {0, height};
}
}  // namespace

void UISniperMode::OnStarted() {
    if (myTargets_.empty()) Object().SetActive(false);
}

void UISniperMode::Build(const SniperShooter::Targets& targets) {
    ammoCounter.Build(SniperBalance::MaxAmmo, SniperBalance::MaxAmmo);
    myTargets_ = targets;
    won_ = false;
    for (TargetCard& card : bossCards) card.Build(targets, true);
    for (TargetCard& card : enemiesCards) card.Build(targets, false);
}

void UISniperMode::Appear() {
    Object().SetActive(true);
    StopListening();  // so that a second call of Appear() doesn't subscribe twice
    Listen<&UISniperMode::OnScopeEntered>(SniperShooter::EventSnipingEntered);
    Listen<&UISniperMode::OnScopeLeft>(SniperShooter::EventSnipingExited);
    Listen<&UISniperMode::OnShot>(SniperShooter::EventShot);
    Listen<&UISniperMode::OnReload>(SniperShooter::EventReloadStarted);
    Listen<&UISniperMode::OnAmmoChanged>(SniperShooter::EventAmmoChanged);
    Listen<&UISniperMode::Disappear>(SniperShooter::EventAllTargetsKilled);
    Listen<&UISniperMode::Disappear>(PlayerStatsHandler::instance->EventDeath);
    Listen<&UISniperMode::OnDamage>(PlayerStatsHandler::instance->EventDamage);
    Listen<&UISniperMode::OnEnemyKilled>(EnemyCollection::instance->EventEnemyKill);
    SetSeen(*topEnemiesAndHealth, false);
    SetSeen(*sniperView, false);
    reloadBar.Show(false);
    cardsContract->SetActive(true);
    sniperButtonTrigger->Object().SetActive(true);
    sniperButtonTrigger->SetInteractable(true);
    ShowHealth();
    // Messages such as DOUBLE KILL! would cover the next target's head and the targets' cards.
    ShiftWords(kWordsBelowAim);
}

void UISniperMode::Disappear() {
    StopListening();
    OnScopeLeft();
    sniperButtonTrigger->Object().SetActive(false);
    cardsContract->SetActive(false);
    ammoCounter.Build(0, 0);
    reloadBar.Show(false);
    ShiftWords(0);
    tween::Kill(topEnemiesAndHealth.Get());
    tween::Fade(*topEnemiesAndHealth, 0, kFadeTime).OnComplete(this, [this] { Object().SetActive(false); });
}

void UISniperMode::OnFrame() { reloadBar.Advance(Time::Delta()); }

// --- the scope

void UISniperMode::OnScopeEntered() {
    cardsContract->SetActive(false);
    sniperButtonTrigger->Object().SetActive(false);
    if (topEnemiesAndHealth->alpha <= 0) {
        topEnemiesAndHealth->Object().SetActive(true);
        tween::Fade(*topEnemiesAndHealth, 1, kFadeTime);
    }
    // If the player aims again at once, the scope is still fading out, and fades in from there.
    const float before = sniperView->Object().ActiveSelf() ? sniperView->alpha : 0;
    SetSeen(*sniperView, true);
    sniperView->alpha = before;
    tween::Fade(*sniperView, 1, kFadeTime);
}

void UISniperMode::OnScopeLeft() {
    sniperButtonTrigger->Object().SetActive(true);
    if (!sniperView->Object().ActiveSelf()) return;
    tween::Kill(sniperView.Get());
    tween::Fade(*sniperView, 0, kScopeLeaveTime).OnComplete(this, [this] { SetSeen(*sniperView, false); });
}

void UISniperMode::OnShot(bool headshot) {
    if (headshot) popUpNotificator->ShowMessage(LocalizedConstants::HeadShoot);
}

// Without ammunition, the player can't look through the scope.
void UISniperMode::OnAmmoChanged(int rounds) {
    ammoCounter.SetAmount(rounds);
    sniperButtonTrigger->SetInteractable(rounds > 0);
}

// --- the hero

void UISniperMode::ShowHealth() { healthBar.SetFillAmount(PlayerStatsHandler::instance->HealthPercentage()); }

void UISniperMode::OnDamage(HitType, Component*, float) {
    ShowHealth();
    SceneObject& shown = *healthBar.bar->Object().Parent();
    tween::Kill(&shown);
    Sequence pulse(&shown);
    pulse.Append(tween::Scale(shown, 1.2f, 0.05f)).Append(tween::Scale(shown, 1, 0.1f));
}

// --- the targets

void UISniperMode::OnEnemyKilled(EnemyFSM&) {
    for (TargetCard& card : bossCards) card.RefreshAmount();
    for (TargetCard& card : enemiesCards) card.RefreshAmount();
    if (SniperShooter::AnyAlive(myTargets_) || std::exchange(won_, true)) return;
    // A finger that aims now must not steer the hero afterwards, unless it is pulled anew.
    Steering::Current().ForgetAll();
    PlayUiSound(AudioPlace::Player_Death);
    SingletonTimer::AddTimer(EventAllTargetsKilledDelay, this, [this] { DeclareWin(); });
}

// If the hero has died since the last target fell, the fight isn't won here, even if he was revived. When he
// comes back to the rifle, SniperGameplay finds no target alive and declares the win.
void UISniperMode::DeclareWin() {
    if (SniperShooter::IsGameplayActive()) SniperShooter::EventAllTargetsKilled();
}

}  // namespace game
