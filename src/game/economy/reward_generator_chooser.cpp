#include "game/economy/reward_generator_chooser.h"

#include "engine/core/random.h"
#include "game/base/random_ext.h"
#include "game/core/config/purchases.h"
#include "game/economy/economy_assets.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/level_progress.h"
#include "game/economy/rewards/reward_manager.h"

namespace game {
namespace {
EconomyAssets& Assets() { return EconomyAssets::Shared(); }

RewardPtr Granted(RewardType type, int amount, const std::string& source) {
    const RewardPtr reward = Reward::Make(true, source, {{type, amount}});
    RewardManager::ApplyReward(reward);
    return reward;
}

// Gives the player what a spin hit.
void GrantSlot(const Reward& wheel, int slot) {
    if (slot == static_cast<int>(wheel.items.size()) - 1) RouletteRewardGenerator::SetHeroTaken();
    RewardManager::ApplyReward(
        Reward::Make(wheel.isFree, wheel.source, {wheel.items[static_cast<size_t>(slot)]}));
}

// The weights of the slots that this wheel has.
std::vector<float> WeightsOfSlots(const Reward& wheel, const std::vector<float>& dropChances) {
    std::vector<float> weights = dropChances;
    weights.resize(wheel.items.size());
    return weights;
}
}  // namespace

// --- drawn from packs

GeneratedRewards RewardGeneratorChooser::GenerateBossReward() {
    GeneratedRewards generated =
        Assets().GetBossRewardGenerator(LevelProgress::Get().GetActiveModeType()).GenerateBossReward();
    RewardManager::ApplyFreeRewards(generated.rewards);
    return generated;
}

RewardGeneratorChooser::RewardWithPrize RewardGeneratorChooser::GenerateMissionsReward(int difficulty) {
    const auto [rewards, params] = Assets().missionRewardGenerator.GenerateRewards();
    return {rewards.at(static_cast<size_t>(difficulty)), params.at(static_cast<size_t>(difficulty))};
}

DeathReward RewardGeneratorChooser::GenerateDeathReward() {
    const DeathReward death = Assets().deathRewardGenerator.GenerateReward();
    RewardManager::ApplyFreeRewards({death.reward});
    return death;
}

RewardPtr RewardGeneratorChooser::GenerateStealthReward() {
    const RewardPtr reward = Assets().stealthRewardGenerator.GenerateReward();
    RewardManager::ApplyFreeRewards({reward});
    return reward;
}

GeneratedRewards RewardGeneratorChooser::GenerateAdChestReward() {
    GeneratedRewards generated = Assets().adChestRewardGenerator.GenerateReward();
    RewardManager::ApplyRewards(generated.rewards);
    return generated;
}

GeneratedRewards RewardGeneratorChooser::GenerateLimitedHeroOfferReward() {
    GeneratedRewards generated = Assets().limitedHeroOfferRewardGenerator.GenerateReward();
    generated.bestPrizeParams = {.mode = BestPrizeParams::ProbabilityMode::AsOverrideValue,
                                 .modeValue = 1,
                                 .extraTokens = true,
                                 .possibleHero = kFirstHero};
    RewardManager::ApplyRewards(generated.rewards);
    return generated;
}

RewardGeneratorChooser::RewardWithPrize RewardGeneratorChooser::GenerateEventChestReward(EventType eventType,
                                                                                         int chestIndex) {
    const GeneratedRewards generated =
        Assets().GetEventGenerators(eventType).chestRewardGenerator.GenerateChestReward(eventType,
                                                                                        chestIndex);
    RewardManager::ApplyRewards(generated.rewards);
    return {generated.rewards.front(), generated.bestPrizeParams};
}

// --- fixed amounts

RewardPtr RewardGeneratorChooser::GenerateBossKillReward(int money) {
    return Granted(RewardType::Money, money, "boss_kill_reward");
}

RewardPtr RewardGeneratorChooser::GenerateTutorialReward() {
    const int money = RemoteConfigInitter::MoneyInTutorial;
    if (money == 0) return Reward::Make(true, "tutorial_reward", std::vector<RewardItem>());
    return Granted(RewardType::Money, money, "tutorial_reward");
}

RewardPtr RewardGeneratorChooser::GenerateNewMissionReward() {
    return Granted(RewardType::Tokens, kNewMissionTokenCount, "mission_tokens");
}

RewardPtr RewardGeneratorChooser::GenerateTokensShopReward(int amount) {
    return Granted(RewardType::Tokens, amount, "shop_tokens_" + std::to_string(amount));
}

RewardPtr RewardGeneratorChooser::GenerateLevelMoneyReward(int amount) {
    return Granted(RewardType::Money, amount, kLevelMoney);
}

RewardPtr RewardGeneratorChooser::GenerateProposalScreenAdReward(int amount) {
    return Granted(RewardType::Money, amount, "ad_shop_money");
}

RewardPtr RewardGeneratorChooser::GenerateTutorialTokensBackup(int amount) {
    return Granted(RewardType::Tokens, amount, "hero_tutorial_backup");
}

RewardPtr RewardGeneratorChooser::GenerateEventFreeGemsReward() {
    return Granted(RewardType::Gems, Purchases().EventFreeGemsReward, "event_free_gems");
}

std::vector<RewardPtr> RewardGeneratorChooser::GenerateGemRushReward() {
    const int money = LevelProgress::Get().GetCollected(RewardType::Money);
    const int tokens = LevelProgress::Get().GetCollected(RewardType::Tokens);
    const int multiplied = money * RemoteConfigInitter::GemRushRewardMultiplier;
    const std::vector<RewardPtr> rewards{
        Reward::Make(true, "gem_rush", {{RewardType::Money, money}}),
        Reward::Make(false, "ad_gem_rush", {{RewardType::Money, multiplied}}),
        Reward::Make(true, "tokens_gem_rush", {{RewardType::Tokens, tokens}}),
    };
    rewards[0]->competitorReward = rewards[1];
    rewards[1]->competitorReward = rewards[0];
    RewardManager::ApplyFreeRewards(rewards);
    return rewards;
}

// --- for the caller to grant

RewardPtr RewardGeneratorChooser::GenerateMoreTokensReward() {
    return Reward::Make(false, "more_tokens", {{RewardType::Tokens, kTokensAmount}});
}

RewardPtr RewardGeneratorChooser::GenerateEventLevelCompleteReward(GameModeType levelType) {
    const bool isBoss = levelType == GameModeType::EventBoss;
    return Reward::Make(true, isBoss ? "event_level_boss_complete" : "event_level_complete",
                        {{RewardType::Tags, EventHeroes::Get().GetTowerTags(isBoss)}});
}

RewardItem RewardGeneratorChooser::GenerateHeapRewardItem(EventType eventType, RewardType rewardType) {
    switch (rewardType) {
        case RewardType::Gems:
            return GenerateHeapGemsRewardItem();
        case RewardType::Shards:
            return GenerateHeapShardsRewardItem(eventType);
        default:
            throw OutOfRangeError("rewardType");
    }
}

RewardItem RewardGeneratorChooser::GenerateHeapGemsRewardItem() {
    return {RewardType::Gems, Purchases().EventHeapGems};
}

RewardItem RewardGeneratorChooser::GenerateHeapShardsRewardItem(EventType eventType) {
    const int amount = Random::Chance(0.5f) ? Purchases().EventHeapShardsMin : Purchases().EventHeapShardsMax;
    return {RewardType::Shards, amount, EventHeroes::Get().GetHeroType(eventType)};
}

// --- the wheel

RewardGeneratorChooser::RouletteSpin RewardGeneratorChooser::GenerateEventRouletteSpinReward(
    EventType eventType) {
    RouletteRewardGenerator& generator = Assets().GetEventGenerators(eventType).rouletteRewardGenerator;
    const RewardPtr wheel = generator.GenerateSlots(eventType);
    const int chosen = GetRandom(WeightsOfSlots(*wheel, generator.GetDropChances(false)));
    GrantSlot(*wheel, chosen);
    return {wheel, chosen, generator.rerollCost};
}

int RewardGeneratorChooser::GenerateEventRouletteReroll(EventType eventType, const Reward& cleanReward,
                                                        int chosenBefore) {
    const RouletteRewardGenerator& generator = Assets().GetEventGenerators(eventType).rouletteRewardGenerator;
    std::vector<int> others;
    std::vector<float> weights;
    const std::vector<float> all = WeightsOfSlots(cleanReward, generator.GetDropChances(true));
    for (int slot = 0; slot < static_cast<int>(all.size()); ++slot) {
        if (slot == chosenBefore) continue;
        others.push_back(slot);
        weights.push_back(all[static_cast<size_t>(slot)]);
    }
    const int chosen = others.empty() ? chosenBefore : others[static_cast<size_t>(GetRandom(weights))];
    GrantSlot(cleanReward, chosen);
    return chosen;
}

}  // namespace game
