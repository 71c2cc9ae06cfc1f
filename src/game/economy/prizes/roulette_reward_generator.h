#pragma once
#include "game/core/types/flow_types.h"
#include "game/economy/prizes/reward_generator.h"

namespace game {

// The wheel of an event. Its last slot is the hero's, or holds what is given in his place.
class RouletteRewardGenerator final : public BaseRewardGenerator {
public:
    int rouletteSize = 0;  // slots
    int rerollCost = 0;    // gems
    // The order of the slots by what is in them; ends with Hero.
    std::vector<RewardType> prioritization{RewardType::Money, RewardType::Tokens, RewardType::Shards,
                                           RewardType::Gems, RewardType::Hero};
    // Weights of the slots; the second pair once the hero's slot was won.
    std::vector<float> dropChances, dropChancesReroll;
    std::vector<float> dropChancesAfterHero, dropChancesAfterHeroReroll;
    bool shouldAddNoHeroesReward = true;
    RewardType rewardTypeWhenNoHeroes = RewardType::Money;
    int rewardAmountWhenNoHeroes = 0;

    // All slots, in their order.
    RewardPtr GenerateSlots(EventType eventType);
    const std::vector<float>& GetDropChances(bool reroll) const;
    static void SetHeroTaken();

    template <typename Visit>
    void Fields(Visit&& field) {
        field("rouletteSize", rouletteSize);
        field("rerollCost", rerollCost);
        field("prioritization", prioritization);
        field("dropChances", dropChances);
        field("dropChancesReroll", dropChancesReroll);
        field("dropChancesAfterHero", dropChancesAfterHero);
        field("dropChancesAfterHeroReroll", dropChancesAfterHeroReroll);
        field("shouldAddNoHeroesReward", shouldAddNoHeroesReward);
        field("rewardTypeWhenNoHeroes", rewardTypeWhenNoHeroes);
        field("rewardAmountWhenNoHeroes", rewardAmountWhenNoHeroes);
        BaseRewardGenerator::Fields(field);
    }

private:
    void FitToSize(std::vector<RewardItem>& items) const;
    void Sort(std::vector<RewardItem>& items) const;
};

}  // namespace game
