#pragma once
#include <map>
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"

namespace game {

// The level's account: what the hero picks up is paid when the level is won. A lost level pays only the
// money; everything else lies there again when the level is replayed. A player who leaves the level before
// its end gets nothing.
class RewardAdder final : public SingletonMono<RewardAdder> {
public:
    Event<const RewardItem&> EventRewardFlyIn;  // raised when the reward is recorded
    // Raised when a lost level takes the reward back, which its counter shows already.
    static inline Event<const RewardItem&> EventRewardLost;

    float RewardCoefficient = 1;  // factor on money and experience

    void AddGoldMultiplied(const RewardItem& item, const std::string& place);
    void TrackReward(const RewardItem& item);  // records the item without the coefficient
    // Multiplies money and experience by the coefficient.
    RewardItem GetRewardIncreased(const RewardItem& item) const;
    bool HasRewardCoefficient() const { return RewardCoefficient < 0.99f || RewardCoefficient > 1.01f; }
    int GetCollected(RewardType type) const;  // money and tokens of this level

    void OnStarted() override;

private:
    void OnCollected(RewardType type, int amount);
    void Pay();
    void PayLoser();

    std::map<RewardType, int> collectedRewards_;
    std::map<RewardType, int> unpaid_;
    bool isPaid_ = false;  // once true, further items are paid at once
    bool isLost_ = false;
};

}  // namespace game
