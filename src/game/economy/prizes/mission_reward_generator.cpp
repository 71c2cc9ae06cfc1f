#include "game/economy/prizes/mission_reward_generator.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/data/record.h"
#include "engine/store/key_value_store.h"
#include "game/base/log.h"
#include "game/economy/heroes/hero_manager.h"

namespace game {
namespace {
constexpr const char* kRewardsKey = "G_MissionsReward";
std::string HeroKey(size_t difficulty) { return "G_MissionsReward_HeroType_" + std::to_string(difficulty); }

struct RewardData {
    std::vector<std::string> rewards;  // a stored reward for each difficulty

    FIELDS(rewards)
};

HeroType SavedHero(size_t difficulty) {
    const std::string id = KeyValueStore::Shared().Get(HeroKey(difficulty), std::string("outfit_none"));
    if (const std::optional<HeroType> hero = HeroTypeExtensions::FromId(id)) return *hero;
    DLog::Error("Can't parse hero string: " + id);
    return kFirstHero;
}
}  // namespace

MissionRewardGenerator::MissionRewards MissionRewardGenerator::GenerateRewards() {
    // Rewards are drawn even when promised ones are kept: the new draw's heroes replace promised heroes whom
    // the player has unlocked since.
    MissionRewards generated;
    for (size_t i = 0; i < kDifficulties; ++i) {
        GeneratedRewards drawn = Generate(static_cast<int>(i));
        generated.rewardsByDifficulty[i] = drawn.rewards.front();
        generated.bestPrizeParams[i] = drawn.bestPrizeParams;
    }
    if (!HasSavedRewards()) {
        Save(generated);
        return generated;
    }
    std::array<RewardPtr, kDifficulties> promised;
    if (!Load(promised)) {
        ClearRewards();
        return GenerateRewards();
    }
    generated.rewardsByDifficulty = promised;
    UpdatePackRewards({promised.begin(), promised.end()});
    for (size_t i = 0; i < kDifficulties; ++i) {
        const HeroType hero = SavedHero(i);
        if (!HeroManager::instance->IsUnlocked(hero)) generated.bestPrizeParams[i].possibleHero = hero;
    }
    if (RenewHeroes(generated)) Save(generated);
    return generated;
}

// A player who has the promised hero already would win nothing with the mission's best prize. The next hero
// replaces him, or the tokens that are given when none is left.
bool MissionRewardGenerator::RenewHeroes(MissionRewards& promised) {
    bool isRenewed = false;
    for (size_t i = 0; i < kDifficulties; ++i) {
        Reward& reward = *promised.rewardsByDifficulty[i];
        const auto isUseless = [](const RewardItem& item) {
            return item.type == RewardType::Hero && HeroManager::instance->IsUnlocked(item.hero);
        };
        if (std::erase_if(reward.items, isUseless) == 0) continue;
        GetRewardPack(static_cast<int>(i)).AddBestPrize(reward, promised.bestPrizeParams[i]);
        isRenewed = true;
    }
    return isRenewed;
}

bool MissionRewardGenerator::HasSavedRewards() {
    return !KeyValueStore::Shared().Get(kRewardsKey, std::string()).empty();
}
void MissionRewardGenerator::ClearRewards() { KeyValueStore::Shared().Delete(kRewardsKey); }

void MissionRewardGenerator::Save(const MissionRewards& rewards) {
    KeyValueStore& store = KeyValueStore::Shared();
    RewardData data;
    for (size_t i = 0; i < kDifficulties; ++i) {
        data.rewards.push_back(rewards.rewardsByDifficulty[i]->SaveToJson());
        store.Set(HeroKey(i), HeroTypeExtensions::GetId(rewards.bestPrizeParams[i].possibleHero));
    }
    store.Set(kRewardsKey, WriteRecord(data));
    store.Flush();
}

bool MissionRewardGenerator::Load(std::array<RewardPtr, kDifficulties>& rewards) {
    RewardData data;
    const std::string stored = KeyValueStore::Shared().Get(kRewardsKey, std::string());
    Guarded([&] { ReadRecord(stored, kRewardsKey, data); },
            [] { return "The missions' rewards are drawn anew"; });
    if (data.rewards.empty()) DLog::Error("No rewards but loading?");
    if (data.rewards.size() < kDifficulties) return false;
    for (size_t i = 0; i < kDifficulties; ++i) rewards[i] = Reward::LoadFromJson(data.rewards[i]);
    return std::ranges::all_of(rewards, [](const RewardPtr& reward) { return reward != nullptr; });
}

}  // namespace game
