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

// What a hero with a rifle sees: whom he has to hit, his rounds, his health, and the scope. When the last of
// his targets lies on the floor it declares the fight won.
class UISniperMode final : public SingletonMono<UISniperMode> {
public:
    using Bar = SniperBar;
    using AmmoCounter = SniperAmmoCounter;
    using TargetCard = SniperTargetCard;
    static constexpr float EventAllTargetsKilledDelay = 1.5f;  // seconds after the last one's death

    Bar healthBar, reloadBar;
    Ref<CanvasGroup> topEnemiesAndHealth;
    AmmoCounter ammoCounter;
    Ref<CanvasGroup> sniperView;  // the scope
    Ref<SniperButton> sniperButtonTrigger;
    Ref<SceneObject> cardsContract;  // until he looks through the scope for the first time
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
    bool won_ = false;  // this fight: whoever dies afterwards changes nothing
};

}  // namespace game
