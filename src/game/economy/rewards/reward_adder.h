#pragma once
#include <map>
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"

namespace game {

// The level's money account: what the hero picks up is paid when the level ends, won or lost.
class RewardAdder final : public SingletonMono<RewardAdder> {
public:
    Event<const RewardItem&> EventRewardFlyIn;  // recorded, and on its way to its counter

    float RewardCoefficient = 1;  // on money that is picked up

    void AddGoldMultiplied(const RewardItem& item, const std::string& place);
    void TrackReward(const RewardItem& item);  // without the coefficient
    RewardItem GetRewardIncreased(const RewardItem& item) const;
    bool HasRewardCoefficient() const { return RewardCoefficient < 0.99f || RewardCoefficient > 1.01f; }
    int GetCollected(RewardType type) const;  // money and tokens of this level

    void OnStarted() override;

private:
    void OnCollected(RewardType type, int amount);
    void AddMoney();

    std::map<RewardType, int> collectedRewards_;
    int collectedMoney_ = 0;  // since it was last paid
    bool isPaid_ = false;     // the level is over; what still flies in is paid as it comes
};

}  // namespace game
