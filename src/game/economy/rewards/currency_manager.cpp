#include "game/economy/rewards/currency_manager.h"

#include <algorithm>
#include <limits>

#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/economy/rewards/reward_manager.h"

namespace game {
namespace {
// The saved amount; it gets a record when it has none yet.
template <auto Id, typename Record, typename Type>
PrefsWrapperInt& SavedAmount(RecordList<Record>& records, Type type, const std::string& key) {
    Record* record = FindRecord<Id>(records, type);
    if (!record) {
        record = &records.emplace_back(type, key);
        PrefsWrapperBase::OverrideAllValues();
    }
    return record->Count;
}
PrefsWrapperInt& SavedCurrency(RewardType type) {
    return SavedAmount<&CurrencyData::Type>(CurrencyState::instance->Currencies, type,
                                            RewardTypeExtensions::GetId(type));
}
PrefsWrapperInt& SavedShards(HeroType hero) {
    return SavedAmount<&ShardsData::HeroType>(CurrencyState::instance->Shards, hero,
                                              RewardTypeExtensions::GetId(RewardType::Shards, hero));
}

// Stays within the range of int.
int Sum(int amount, int delta) {
    return static_cast<int>(std::clamp<int64_t>(int64_t{amount} + delta, std::numeric_limits<int>::min(),
                                                std::numeric_limits<int>::max()));
}
}  // namespace

int CurrencyManager::GetCurrency(RewardType type) const { return SavedCurrency(type).Value(); }

void CurrencyManager::ChangeAmount(RewardType type, int deltaAmount, const std::string& reason) {
    SavedCurrency(type).SetValue(Sum(GetCurrency(type), deltaAmount));
    EventChanged(type, deltaAmount, GetCurrency(type), reason);
}

void CurrencyManager::Spend(RewardType type, int amount, const std::string& reason) {
    if (type == RewardType::Hero) return;
    if (type == RewardType::Shards) throw Error("Shards are spent for their hero, with SpendShards");
    ChangeAmount(type, -amount, reason);
}

bool CurrencyManager::TrySpend(RewardType type, int amount, const std::string& reason) {
    if (GetCurrency(type) < amount) return false;
    Spend(type, amount, reason);
    return true;
}

int CurrencyManager::GetShards(HeroType hero) const {
    const ShardsData* record = FindRecord<&ShardsData::HeroType>(CurrencyState::instance->Shards, hero);
    return record ? record->Count.Value() : 0;
}

void CurrencyManager::ChangeShardsAmount(HeroType hero, int deltaAmount, const std::string& reason) {
    SavedShards(hero).SetValue(Sum(GetShards(hero), deltaAmount));
    EventShardsChanged(hero, deltaAmount, GetShards(hero), reason);
}

void CurrencyManager::SpendShards(HeroType hero, int amount, const std::string& reason) {
    ChangeShardsAmount(hero, -amount, reason);
}

void CurrencyManager::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&CurrencyManager::OnRewardReceived>(RewardManager::EventRewardReceived);
    Listen<&CurrencyManager::SpendTags>(BattlePassState::EventReset);
}

void CurrencyManager::SpendTags() { Spend(RewardType::Tags, GetCurrency(RewardType::Tags), "event_ended"); }

void CurrencyManager::OnRewardReceived(const Reward& reward) {
    for (const RewardItem& item : reward.items) {
        if (item.type == RewardType::Hero) continue;
        if (item.type == RewardType::Shards) {
            ChangeShardsAmount(item.hero, item.amount, reward.source);
        } else {
            ChangeAmount(item.type, item.amount, reward.source);
        }
    }
}

}  // namespace game
