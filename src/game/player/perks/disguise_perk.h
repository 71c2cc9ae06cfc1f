#pragma once
#include <vector>

#include "game/base/timer_service.h"
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

struct FigureLook;
class EnemyFSM;
class OverheadText;
class UITimer;

// The hero puts on the clothes of killed enemies. Enemies don't recognise him until he is hurt or the time is
// up.
class DisguisePerk final : public PlayerPerk {
public:
    float redressDelay = 1.5f;             // seconds from a kill until the body can be used
    float disguiseActivationRange = 1.8f;  // metres on the ground to a body that the hero can use
    float disguiseLifeTime = 10;           // seconds
    const Template* disguiseStartedEffect = nullptr;
    const Template* disguiseEndedEffect = nullptr;
    std::shared_ptr<const FigureLook> nakedSkin;
    Color timerColor = kWhite, timerBarColor = kWhite;

    bool Disguised() const { return disguised_; }

    void OnStarted() override;
    void OnFrame() override;

private:
    bool FindsWork() const override;
    bool NeedsWeapon() const override { return true; }
    static bool CanBeDisguised(const EnemyFSM& killed);
    void OnEnemyKill(EnemyFSM& killed);
    void OnPlayerDamage(HitType, Component*, float) { ScheduleUndisguiseIfPossible(); }
    void OnPlayEnded();

    void DisguiseToEnemy();
    bool TryDisguise(EnemyFSM& enemy);
    void Disguise(EnemyFSM& disguisedTo, SceneObject& body);
    void ShowTimeLeft();
    void ScheduleUndisguiseIfPossible();
    void Undisguise();

    std::vector<Ref<EnemyFSM>> availableEnemyBodies_;  // in the order in which the enemies fell
    Ref<OverheadText> timerText_;
    Ref<UITimer> uiTimer_;
    TimerHandle timer_;   // of the disguise
    TimerHandle ending_;  // runs out when the disguise comes off; null while nothing ends the disguise
    bool disguised_ = false;
};

}  // namespace game
