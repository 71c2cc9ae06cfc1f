#pragma once
#include <map>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"

namespace game {

class OverheadText;

// Shows over the hero what he picks up, except tokens, summed up while it comes quickly.
class RewardReceiver final : public Component {
public:
    Ref<OverheadText> textRender;
    float forgetTime = 1;  // seconds after which a new sum begins

    void Flew(const RewardItem& item);
    int GetCollectedAmount(const RewardItem& item);  // adds `item` to the sum and returns it
    void ClearCollected() { collectedRewards_.clear(); }

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnGameplayFinished();
    static bool IsGemRush();

    std::map<RewardType, int> collectedRewards_;
    RewardType lastRewardType_ = RewardType::Money;
    float lastFlewTimer_ = 0;  // seconds since the last reward
};

}  // namespace game
