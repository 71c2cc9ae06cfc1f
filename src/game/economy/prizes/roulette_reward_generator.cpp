#include "game/economy/prizes/roulette_reward_generator.h"

#include <algorithm>

#include "engine/core/random.h"
#include "engine/store/key_value_store.h"
#include "game/base/collection_ext.h"
#include "game/core/save/states_economy.h"
#include "game/economy/rewards/event_heroes.h"

namespace game {
namespace {
bool IsHero(const RewardItem& item) { return item.type == RewardType::Hero; }
}  // namespace

RewardPtr RouletteRewardGenerator::GenerateSlots(EventType eventType) {
    const GeneratedRewards generated = Generate(0);
    std::vector<RewardItem> items;
    for (const RewardPtr& reward : generated.rewards)
        items.insert(items.end(), reward->items.begin(), reward->items.end());
    std::ranges::stable_partition(items, std::not_fn(IsHero));
    FitToSize(items);
    Sort(items);
    if (shouldAddNoHeroesReward && std::ranges::none_of(items, IsHero))
        items.push_back({rewardTypeWhenNoHeroes, rewardAmountWhenNoHeroes});

    const Reward& first = *generated.rewards.front();
    const RewardPtr slots = EventHeroes::Get().TransferGemsIfNeeded(
        eventType, Reward::Make(first.isFree, first.source, std::move(items)), true);
    EventHeroes::Get().SetShardsHeroType(*slots, eventType);
    return slots;
}

// Drops items by chance, never a hero, until the rest fits on the wheel.
void RouletteRewardGenerator::FitToSize(std::vector<RewardItem>& items) const {
    const std::ptrdiff_t heroes = std::ranges::count_if(items, IsHero);
    const std::ptrdiff_t slots = heroes == 0 && shouldAddNoHeroesReward ? rouletteSize - 1 : rouletteSize;
    while (std::ssize(items) > std::max<std::ptrdiff_t>(slots, heroes))
        items.erase(items.begin() + Random::Range(0, static_cast<int>(std::ssize(items) - heroes)));
}

void RouletteRewardGenerator::Sort(std::vector<RewardItem>& items) const {
    std::ranges::stable_sort(items, {}, [&](const RewardItem& item) {
        return std::pair(IndexOf(prioritization, item.type), item.amount);
    });
}

const std::vector<float>& RouletteRewardGenerator::GetDropChances(bool reroll) const {
    if (RewardGeneratorState::instance->RouletteHeroRewardTaken.Value())
        return reroll ? dropChancesAfterHeroReroll : dropChancesAfterHero;
    return reroll ? dropChancesReroll : dropChances;
}

void RouletteRewardGenerator::SetHeroTaken() {
    PrefsWrapperBool& taken = RewardGeneratorState::instance->RouletteHeroRewardTaken;
    if (taken.Value()) return;
    taken.SetValue(true);
    KeyValueStore::Shared().Flush();
}

}  // namespace game
