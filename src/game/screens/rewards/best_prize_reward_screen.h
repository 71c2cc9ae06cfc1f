#pragma once
#include "game/screens/rewards/better_than_text.h"
#include "game/screens/rewards/reward_frame.h"
#include "game/screens/rewards/reward_screen_base.h"

namespace game {

// A reward screen with a title and a word of praise before the first page.
class UIBestPrizeRewardScreen : public UIRewardScreenBase {
public:
    Ref<UIBetterThanText> betterThan;
    float betterThanMin = 85, betterThanMax = 99;  // percent of all players
    UIBossRewardGeneralParts generalUI;

    void Init() override;
    void Build() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

protected:
    void GenerateRewards() override;
    void SetToDefault() override;
    void CloseScreen() override;
    void StopPageAppear() override;
    void PreparePageWithReward(const Reward& reward) override;
    Routine AppearPageRoutine(int pageIndex) override;
    virtual Routine AppearRoutine();

private:
    RoutineHandle buttonsHiding_;
};

}  // namespace game
