#include <ranges>

#include "engine/core/enum_names.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {
namespace {
// The key of a hero's record.
auto HeroKey(std::string before, std::string after = "") {
    return [=](HeroType hero) { return before + HeroTypeExtensions::GetId(hero) + after; };
}
}  // namespace

void LevelManagerState::LeaveInterruptedLevel() {
    if (CurrentLevelFlowType() == LevelFlowType::EventTesla) ChangeFlow(LevelFlowType::EventTower);
    if (CurrentLevelFlowType() == LevelFlowType::EventIceBase) ChangeFlow(LevelFlowType::Core);
}

bool LevelManagerState::TryCalculateEventType(LevelFlowType flowType, EventType& eventType) {
    eventType = EventType::None;
    for (const KnownEvent& event : kKnownEvents)
        if (flowType == event.levels || flowType == event.hub) eventType = event.type;
    return eventType != EventType::None;
}

bool LevelManagerState::TryGetCurrentEventType(EventType& eventType) {
    return TryCalculateEventType(instance->CurrentLevelFlowType(), eventType);
}

EventType LevelManagerState::GetCurrentEventType() {
    EventType eventType;
    if (!TryGetCurrentEventType(eventType)) throw Error("The player is in no event");
    return eventType;
}

void MissionFlowState::Init() {
    CompleteRecords<&MissionProgressData::Type, &MissionProgressData::Count>(
        MissionProgress, EnumNames<GameModeType>() | std::views::keys,
        [](GameModeType mode) { return "m_packs_completed_" + NameOf(mode); });
}

void HeroManagerState::Init() {
    const auto heroes = EnumNames<HeroType>() | std::views::keys;
    CompleteRecords<&UnlockedHeroData::Type, &UnlockedHeroData::IsUnlocked>(UnlockedHeroes, heroes,
                                                                            HeroKey("G_Outfit_"));
    CompleteRecords<&WeaponStoredData::Type, &WeaponStoredData::Count>(WeaponStored, heroes,
                                                                       HeroKey("G_WeaponUnlocked_"));
    CompleteRecords<&HeroLevelData::Type, &HeroLevelData::Count>(HeroLevels, heroes, HeroKey("", "_stars"));
}

HeroType TutorialState::GetLastUnlockedSkin() {
    if (!instance) return kNoHero;
    return HeroTypeExtensions::FromId(instance->LastUnlockedSkinId.Value()).value_or(kNoHero);
}

bool HeroManagerState::IsUnlocked(HeroType hero) const {
    const UnlockedHeroData* record = FindRecord<&UnlockedHeroData::Type>(UnlockedHeroes, hero);
    return !record || record->IsUnlocked.Value();
}

void CurrencyState::InitCurrencies(RecordList<CurrencyData>& currencies) {
    const auto hasAmount = [](RewardType type) {
        return type != RewardType::Shards;
    };  // each hero has his own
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
