#pragma once
#include "game/base/singletons.h"
#include "game/core/units/hit.h"
#include "game/modes/sniper/sniper_screen_parts.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class SniperButton;
class UIPopUpNotificator;

// The screen while the hero has the sniper rifle: the targets, his ammunition, his health, and the scope. It
// declares the fight won when the last target has fallen.
class UISniperMode final : public SingletonMono<UISniperMode> {
public:
    using Bar = SniperBar;
    using AmmoCounter = SniperAmmoCounter;
    using TargetCard = SniperTargetCard;
    static constexpr float EventAllTargetsKilledDelay = 1.5f;  // seconds after the last target's death

    Bar healthBar, reloadBar;
    Ref<CanvasGroup> topEnemiesAndHealth;
    AmmoCounter ammoCounter;
    Ref<CanvasGroup> sniperView;  // the scope
    Ref<SniperButton> sniperButtonTrigger;
    Ref<SceneObject> cardsContract;  // shown until the player first looks through the scope
    std::vector<TargetCard> enemiesCards, bossCards;
    Ref<UIPopUpNotificator> popUpNotificator;

    void Build(const SniperShooter::Targets& targets);
    void Appear();
    void Disappear();

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnScopeEntered();
    void OnScopeLeft();
    void OnShot(bool headshot);
    void OnReload(float time) { reloadBar.FillUp(time); }
    void OnAmmoChanged(int rounds);
    void OnDamage(HitType, Component*, float);
    void OnEnemyKilled(EnemyFSM&);
    void ShowHealth();
    void DeclareWin();

    SniperShooter::Targets myTargets_;
    bool won_ = false;  // the last target of this fight has died
};

}  // namespace game
