#pragma once
#include "game/level/modes/default_modes.h"

namespace game {

class UIGoalCounter;

// An ordinary level whose exit waits for the death of a mini boss. While his case is opened, play stands
// still.
class GameModeMiniBoss final : public GameModeDefaultAbstract {
public:
    using GameModeDefaultAbstract::GameModeDefaultAbstract;
    static inline Event<> EventMiniBossDeath;

    void Init() override;
    void DeInit() override;

private:
    void OnPreHit(EnemyFSM& enemy);
    void OnKill(EnemyFSM& enemy);
    void OnMiniBossDeath();
    void ShowMiniBossRewardScreen(Vec3 casePlace);
    void SetControls(bool enabled);
    void ContinuePlay();
    void OnHeroScreenShowing() { ShowSigns(false); }
    void OnHeroScreenHiding() { ShowSigns(true); }
    void ShowSigns(bool shown);
    void ShowLastHit();

    bool hasSlowMo_ = false;  // for his end
};

}  // namespace game
