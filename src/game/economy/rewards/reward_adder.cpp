#include "game/economy/rewards/reward_adder.h"

#include "game/base/random_ext.h"
#include "game/core/play/gameplay.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/level_progress.h"
#include "game/economy/rewards/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level_content/pickups/collectable_item.h"

namespace game {

void RewardAdder::OnStarted() {
    // With the progress that is saved at the end of play: whoever closes the game in the lift keeps both.
    Gameplay::EventEnded.Add<&RewardAdder::AddMoney>(this);
    LevelProgress::EventCompleteLevel.Add<&RewardAdder::AddMoney>(this);
    LevelProgress::EventFailLevel.Add<&RewardAdder::AddMoney>(this);
    CollectableItem::EventCollected.Add<&RewardAdder::OnCollected>(this);
}

RewardItem RewardAdder::GetRewardIncreased(const RewardItem& item) const {
    RewardItem increased = item;
    if (HasRewardCoefficient()) increased.amount = GetIntMultiplied(item.amount, RewardCoefficient);
    return increased;
}

// Money is paid at the level's end; what else lies about is the player's at once, but for the tokens of a gem
// rush, which has a reward of its own.
void RewardAdder::OnCollected(RewardType type, int amount) {
    const bool isPaidLater = type == RewardType::Money || Gameplay::mode == GameModeType::GemRush;
    const bool isCurrency = type != RewardType::SurvivalExperience;
    if (isCurrency && !isPaidLater && CurrencyManager::instance)
        CurrencyManager::instance->ChangeAmount(type, amount, "inlevel_money");
    AddGoldMultiplied({type, amount}, "inlevel_money");
}

void RewardAdder::AddGoldMultiplied(const RewardItem& item, const std::string&) {
    TrackReward(GetRewardIncreased(item));
}

void RewardAdder::TrackReward(const RewardItem& item) {
    if (item.type == RewardType::Money) collectedMoney_ += item.amount;
    if (item.type == RewardType::Money || item.type == RewardType::Tokens)
        collectedRewards_[item.type] += item.amount;
    if (Gameplay::mode != GameModeType::GemRush || item.type == RewardType::Tokens)
        StartRoutine(RewardManager::ShowRewardItemRoutine(item, kZero, nullptr));
    EventRewardFlyIn(item);
    if (isPaid_) AddMoney();
}

int RewardAdder::GetCollected(RewardType type) const {
    const auto found = collectedRewards_.find(type);
    return found == collectedRewards_.end() ? 0 : found->second;
}

void RewardAdder::AddMoney() {
    isPaid_ = true;
    if (IsShop(Gameplay::mode)) return;
    const int money = std::exchange(collectedMoney_, 0);
    if (Gameplay::mode != GameModeType::GemRush && money > 0)
        RewardGeneratorChooser::GenerateLevelMoneyReward(money);
}

}  // namespace game
