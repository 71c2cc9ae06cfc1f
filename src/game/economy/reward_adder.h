#pragma once
#include <map>
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"

namespace game {

// The level's account: what the hero picks up is paid when the level is won. A lost level pays money alone:
// all else lies there again, as everything does for who leaves before.
class RewardAdder final : public SingletonMono<RewardAdder> {
public:
    Event<const RewardItem&> EventRewardFlyIn;               // recorded, and on its way to its counter
    static inline Event<const RewardItem&> EventRewardLost;  // with the level; its counter shows it already

    float RewardCoefficient = 1;  // on money and experience

    void AddGoldMultiplied(const RewardItem& item, const std::string& place);
    void TrackReward(const RewardItem& item);                     // without the coefficient
    RewardItem GetRewardIncreased(const RewardItem& item) const;  // with it, where it counts
    bool HasRewardCoefficient() const { return RewardCoefficient < 0.99f || RewardCoefficient > 1.01f; }
    int GetCollected(RewardType type) const;  // money and tokens of this level

    void OnStarted() override;

private:
    void OnCollected(RewardType type, int amount);
    void Pay();
    void PayLoser();

    std::map<RewardType, int> collectedRewards_;
    std::map<RewardType, int> unpaid_;
    bool isPaid_ = false;  // what still flies in is paid as it comes
    bool isLost_ = false;
};

}  // namespace game
