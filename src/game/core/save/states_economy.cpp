#include "game/core/save/states_economy.h"

#include <ranges>

namespace game {

void CurrencyState::InitCurrencies(RecordList<CurrencyData>& currencies) {
    const auto hasAmount = [](RewardType type) {
        return type != RewardType::Shards;
    };  // shards are counted for each hero
    auto types = EnumNames<RewardType>() | std::views::keys | std::views::filter(hasAmount);
    CompleteRecords<&CurrencyData::Type, &CurrencyData::Count>(
        currencies, types, [](RewardType type) { return RewardTypeExtensions::GetId(type); });
}

void CurrencyState::InitShards(RecordList<ShardsData>& shards) {
    CompleteRecords<&ShardsData::HeroType, &ShardsData::Count>(
        shards, HeroTypeExtensions::All().subspan(1),
        [](HeroType hero) { return RewardTypeExtensions::GetId(RewardType::Shards, hero); });
}

void SpecialOfferState::ResetState() {
    EventStartedPackStartDate.SetToDefault();
    EventStartedPackGiven.SetToDefault();
    EventStartedPackBought.SetToDefault();
    EventBoosterPackStartDate.SetToDefault();
    EventBoosterPackCooldownStartDate.SetToDefault();
    EventBoosterPackGiven.SetToDefault();
    EventBoosterPackBought.SetToDefault();
    EventShowUpgradePack.SetToDefault();
}

}  // namespace game
