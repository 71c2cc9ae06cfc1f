#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"

namespace game {

// The wallet. Everything that changes an amount says why; the amounts themselves are saved values.
class CurrencyManager final : public SingletonMono<CurrencyManager> {
public:
    // The parameters are what changed, by how much, the new amount, and why.
    template <typename T>
    using ChangeEvent = Event<T, int, int, const std::string&>;
    static inline ChangeEvent<RewardType> EventChanged;
    static inline ChangeEvent<HeroType> EventShardsChanged;

    int GetCurrency(RewardType type) const;
    void ChangeAmount(RewardType type, int deltaAmount, const std::string& reason);
    // Does not look at the balance. Shards are spent with SpendShards.
    void Spend(RewardType type, int amount, const std::string& reason);
    // False, and nothing changes, when there is not enough.
    bool TrySpend(RewardType type, int amount, const std::string& reason);

    int GetShards(HeroType hero) const;
    void ChangeShardsAmount(HeroType hero, int deltaAmount, const std::string& reason);
    void SpendShards(HeroType hero, int amount, const std::string& reason);

    void OnEnabled() override;

private:
    void OnRewardReceived(const Reward& reward);
    void SpendTags();
};

}  // namespace game
