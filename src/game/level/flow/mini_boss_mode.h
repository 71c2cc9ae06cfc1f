#pragma once
#include <optional>

#include "game/character/hero_shelter.h"
#include "game/level/flow/default_modes.h"

namespace game {

class UIGoalCounter;

// An ordinary level whose exit waits for the death of a mini boss. While his case is opened, play stands
// still and nothing hurts the hero.
class GameModeMiniBoss final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;
    static inline Event<> EventMiniBossDeath;  // what he brings is booked, and the level counts as done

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

    bool hasSlowMo_ = false;  // for his end
    std::optional<Vec3> casePlace_;
    std::optional<HeroShelter> shelter_;
};

}  // namespace game
