// AnalyticsTracker's reports about the live events, and about currency earned and spent. During the tower
// event, those about currency include its state.
#include <algorithm>

#include "engine/core/enum_names.h"
#include "game/core/publisher/analytics_utils.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/time/local_timer.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/battlepass/battle_pass_config.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"
#include "game/events/menu/event_button_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"
#include "game/level/flow/level_start_functions.h"
#include "game/level/flow/revive_controller.h"
#include "game/tools/analytics/analytics_tracker.h"

namespace game {
namespace {
using Map = AnalyticsUtils::Map;

constexpr int kNoDay = -1;  // the event's time is over

TeslaFlowState& Tower() { return *TeslaFlowState::instance; }
int EventIndex() { return TeslaEventState::instance->CurrentEventIndex.Value(); }
std::string Context() { return AnalyticsTracker::BuildEventContext(EventType::Tesla); }
int SecondsElapsed() { return LevelStartFunctions::instance->CalculateLevelTimeElapsed(); }

bool IsInTowerEvent() { return CurrentEvent() == EventType::Tesla; }
bool IsTowerLevelInRange() { return Tower().CurrentLevelIndex.Value() < TeslaEventFlow::LevelCount(); }
int TowerLevelNumber() { return TeslaEventFlow::CalculateCurrentAccumulatedLevel() + 1; }
std::string TowerLevelMode() {
    return AnalyticsUtils::AnalyticName(
        TeslaEventFlow::GetTowerPack().GetLevelGameMode(Tower().CurrentLevelIndex.Value()));
}
}  // namespace

// --- where the player stands

int AnalyticsTracker::GetEventCurrentLevelIndex(EventType eventType) {
    return LiveEvent::Get(eventType).LevelIndex();
}

std::string AnalyticsTracker::GetEventLevelDescription(EventType eventType) {
    const LiveEvent& event = LiveEvent::Get(eventType);
    return AnalyticsUtils::AnalyticName(event.LevelMode()) + "_" + event.LevelScene();
}

std::string AnalyticsTracker::BuildEventContext(EventType eventType) {
    const IEventSettings& settings = GetEventSettings(eventType);
    const LocalTimer* timer = EventControllerHub::Get(eventType).TryGetEventTimer();
    const CurrencyManager& wallet = *CurrencyManager::instance;
    Map context{{"event_number", GetEventState(eventType).StartedEventCount()},
                {"event_name", NameOf(eventType)},
                {"level", GetEventCurrentLevelIndex(eventType) + 1},
                {"level_description", GetEventLevelDescription(eventType)},
                {"days", timer ? timer->Day() - 1 : kNoDay},
                {"gems", wallet.GetCurrency(RewardType::Gems)},
                {"tokens", wallet.GetCurrency(RewardType::Tokens)},
                {"shards", wallet.GetShards(settings.ShardHeroSettings().HeroType)},
                {"skin", HeroTypeExtensions::GetId(HeroManager::GetSelected())}};
    for (const auto& [name, number] : LiveEvent::Get(eventType).OwnNumbers()) context[name] = number;
    return AnalyticsUtils::ConvertToJson(context);
}

// --- the wallet

void AnalyticsTracker::OnCurrencyChanged(RewardType type, int deltaAmount, int resultAmount,
                                         const std::string& reason) {
    const auto& excluded = ExcludedCurrencyChangeRewardTypes;
    if (deltaAmount == 0 || std::ranges::find(excluded, type) != excluded.end()) return;
    std::string name = NameOf(type) + (deltaAmount > 0 ? "_income" : "_outcome");
    std::ranges::transform(name, name.begin(),
                           [](char sign) { return static_cast<char>(std::tolower(sign)); });
    const int amount = std::abs(deltaAmount), before = resultAmount - deltaAmount;
    if (IsInTowerEvent()) return ZubWrapper::TrackEvent(name, amount, before, reason, Context());
    ZubWrapper::TrackEvent(name, amount, before, reason);
}

void AnalyticsTracker::OnSoftCurrencyChanged(RewardType type, int deltaAmount, int resultAmount,
                                             const std::string& reason) {
    if (type != RewardType::Money || deltaAmount == 0) return;
    const auto track = deltaAmount > 0 ? &ZubWrapper::TrackSoftIncome : &ZubWrapper::TrackSoftOutcome;
    track(std::abs(deltaAmount), resultAmount - deltaAmount, reason, IsInTowerEvent() ? Context() : "");
}

void AnalyticsTracker::OnHardCurrencyChanged(RewardType type, int deltaAmount, int resultAmount,
                                             const std::string& reason) {
    if (type != RewardType::Gems || deltaAmount == 0) return;
    const auto track = deltaAmount > 0 ? &ZubWrapper::TrackHardIncome : &ZubWrapper::TrackHardOutcome;
    track(std::abs(deltaAmount), resultAmount - deltaAmount, reason, IsInTowerEvent() ? Context() : "");
}

// --- the tower event, from its first sight to its end

void AnalyticsTracker::SendEventTowerStarted() {
    ZubWrapper::TrackEvent("tower_event_started", NameOf(EventType::Tesla), Context(), EventIndex());
}
void AnalyticsTracker::OnEventStopping() {
    ZubWrapper::TrackEvent("tower_event_ended", EventIndex(), NameOf(EventType::Tesla), Context());
}
void AnalyticsTracker::OnTeslaEventEnterButton() {
    if (Tower().FirstLaunch.Value())
        ZubWrapper::TrackEvent("tower_event_onboarding_clicked", NameOf(EventType::Tesla), Context(),
                               EventIndex());
}
void AnalyticsTracker::OnboardingLaunchFirstLevel() {
    if (EventButtonControllerHub::instance->Get(EventType::Tesla).IsOnboarding())
        ZubWrapper::TrackEvent("tower_event_onboarding_play", EventIndex(), 0, NameOf(EventType::Tesla));
}
void AnalyticsTracker::OnEventBackButton(EventType eventType) {
    if (EventButtonControllerHub::instance->Get(eventType).IsOnboarding())
        ZubWrapper::TrackEvent("tower_event_onboarding_backed", EventIndex(), 0, NameOf(eventType));
}

// --- the tower event's floors

void AnalyticsTracker::SendTowerLevelStart() {
    if (IsTowerLevelInRange())
        ZubWrapper::TrackEvent("tower_level_started", 0, TowerLevelNumber(), TowerLevelMode(), Context());
}
void AnalyticsTracker::SendTowerLevelComplete() {
    if (IsInTowerEvent() && IsTowerLevelInRange())
        ZubWrapper::TrackEvent("tower_level_completed", SecondsElapsed(), TowerLevelNumber(),
                               TowerLevelMode(), Context());
}
void AnalyticsTracker::SendTowerLevelFailed() {
    if (CurrentFlow() == LevelFlowType::EventTesla)
        ZubWrapper::TrackEvent("tower_level_failed", SecondsElapsed(), TowerLevelNumber(), TowerLevelMode(),
                               Context());
}

void AnalyticsTracker::SendPlayerDeadEvent() {
    if (!IsInTowerEvent() || !IsTowerLevelInRange()) return;
    PrefsWrapperInt& deaths = Tower().PlayerDeathCount;
    deaths.SetValue(deaths.Value() + 1);
    // The event's time may have run out during the level; then there is no timer.
    const LocalTimer* timer = EventControllerHub::Get(EventType::Tesla).TryGetEventTimer();
    ZubWrapper::TrackEvent("player_died", AnalyticsUtils::ConvertToJson(
                                              {{"type", NameOf(TeslaEventFlow::instance->GetLevelGameMode())},
                                               {"event_number", EventIndex()},
                                               {"tower", Tower().CurrentPackIndex.Value() + 1},
                                               {"level", Tower().CurrentLevelIndex.Value() + 1},
                                               {"days", timer ? timer->Day() : kNoDay},
                                               {"number", deaths.Value()}}));
}

void AnalyticsTracker::ReviveController_OnReviveFlowInitiated(ReviveController&, int reviveIndex) {
    if (IsInTowerEvent())
        ZubWrapper::TrackEvent("tower_event_revive_shown", reviveIndex + 1, SecondsElapsed(), "", Context());
}
void AnalyticsTracker::ReviveController_OnReviveFlowResultAcquired(ReviveController&,
                                                                   const ReviveResult& result) {
    if (IsInTowerEvent())
        ZubWrapper::TrackEvent("tower_event_revive_result", result.ReviveIndex, SecondsElapsed(),
                               NameOf(result.Kind), Context());
}

// --- what else the tower event offers

void AnalyticsTracker::SendEventHeapShowed(RewardType type) {
    ZubWrapper::TrackEvent("tower_event_heap_shown", NameOf(type), Context());
}
void AnalyticsTracker::SendEventHeapClaimed(RewardType type, int amount, bool isForGems) {
    ZubWrapper::TrackEvent("tower_event_heap_claimed", isForGems ? 1 : 0, amount, NameOf(type), Context());
}
void AnalyticsTracker::SendTeslaEventShopOpened() {
    ZubWrapper::TrackEvent("event_shop_open", "", Context());
}
void AnalyticsTracker::SendEventBattlePassOpened() {
    ZubWrapper::TrackEvent("battle_pass_open", "", Context());
}
void AnalyticsTracker::OnBattlePassLevelUpped(bool isSkipped) {
    ZubWrapper::TrackEvent("battle_pass_level_increment", BattlePassConfig::Shared().GetCurrentLevel(),
                           isSkipped ? "skipped" : "usual", Context());
}

}  // namespace game
