#pragma once
#include <optional>

#include "game/character/hero_shelter.h"
#include "game/level/flow/default_modes.h"

namespace game {

class UIGoalCounter;

// An ordinary level whose exit is locked until a mini boss is dead. While the case that he drops is opened,
// play stops and nothing hurts the hero.
class GameModeMiniBoss final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;
    static inline Event<> EventMiniBossDeath;  // his rewards are granted already, and the level counts as won

    void Init() override;
    void DeInit() override;
    void WinLevel() override;

private:
    void OnPreHit(EnemyFSM& enemy);
    void OnKill(EnemyFSM& enemy);
    Routine OnMiniBossDeath();
    void StopPlay();
    void ShowMiniBossRewardScreen(Vec3 casePlace) { casePlace_ = casePlace; }
    void SetControls(bool enabled);
    void ContinuePlay();
    void OnHeroScreenShowing() { ShowSigns(false); }
    void OnHeroScreenHiding() { ShowSigns(true); }
    void ShowSigns(bool shown);
    void ShowLastHit();

    bool hasSlowMo_ = false;  // the mini boss's last hit was shown in slow motion
    std::optional<Vec3> casePlace_;
    std::optional<HeroShelter> shelter_;
};

}  // namespace game
