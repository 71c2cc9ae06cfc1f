#include "game/economy/reward_adder.h"

#include "game/base/random_ext.h"
#include "game/core/play/gameplay.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/level_progress.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level_content/pickups/collectable_item.h"

namespace game {

void RewardAdder::OnStarted() {
    LevelProgress::EventLevelSaved.Add<&RewardAdder::Pay>(this);
    LevelProgress::EventCompleteLevel.Add<&RewardAdder::Pay>(this);
    LevelProgress::EventFailLevel.Add<&RewardAdder::PayLoser>(this);
    CollectableItem::EventCollected.Add<&RewardAdder::OnCollected>(this);
}

RewardItem RewardAdder::GetRewardIncreased(const RewardItem& item) const {
    RewardItem increased = item;
    const bool counts = item.type == RewardType::Money || item.type == RewardType::SurvivalExperience;
    if (counts && HasRewardCoefficient()) increased.amount = GetIntMultiplied(item.amount, RewardCoefficient);
    return increased;
}

void RewardAdder::OnCollected(RewardType type, int amount) {
    if (!isLost_ || type == RewardType::Money) AddGoldMultiplied({type, amount}, kLevelMoney);
}

void RewardAdder::AddGoldMultiplied(const RewardItem& item, const std::string&) {
    TrackReward(GetRewardIncreased(item));
}

void RewardAdder::TrackReward(const RewardItem& item) {
    if (item.type == RewardType::Money || item.type == RewardType::Tokens)
        collectedRewards_[item.type] += item.amount;
    if (item.type != RewardType::SurvivalExperience) unpaid_[item.type] += item.amount;
    if (Gameplay::mode != GameModeType::GemRush || item.type == RewardType::Tokens)
        StartRoutine(RewardManager::ShowRewardItemRoutine(item, kZero, nullptr));
    EventRewardFlyIn(item);
    if (isPaid_) Pay();
}

int RewardAdder::GetCollected(RewardType type) const {
    const auto found = collectedRewards_.find(type);
    return found == collectedRewards_.end() ? 0 : found->second;
}

void RewardAdder::Pay() {
    const bool isLate = std::exchange(isPaid_, true);
    if (IsShop(Gameplay::mode)) return;
    for (const auto& [type, amount] : std::exchange(unpaid_, {})) {
        // A gem rush pays the money and tokens of the level with a reward of its own.
        const bool isPaidByOthers =
            Gameplay::mode == GameModeType::GemRush && !isLate && collectedRewards_.contains(type);
        if (isPaidByOthers || amount <= 0) continue;
        if (type == RewardType::Money) {
            RewardGeneratorChooser::GenerateLevelMoneyReward(amount);
        } else {
            RewardManager::ApplyReward(Reward::Make(true, kLevelMoney, {{type, amount}}));
        }
    }
}

// Only money is paid, or a player could lose on purpose and collect the same gems again and again.
void RewardAdder::PayLoser() {
    isLost_ = true;
    for (auto& [type, amount] : unpaid_)
        if (type != RewardType::Money) EventRewardLost({type, std::exchange(amount, 0)});
    Pay();
}

}  // namespace game
