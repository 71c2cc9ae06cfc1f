#include "game/tools/analytics/analytics_tracker.h"

#include "engine/core/enum_names.h"
#include "game/character/player_stats_handler.h"
#include "game/core/publisher/analytics_utils.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/menu/event_button_controller.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/tower/tower_event_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_windows.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level/flow/revive_controller.h"
#include "game/modes/heaps/reward_heap_controller.h"
#include "game/offers/shop_window.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/tools/analytics/level_snapshot.h"
#include "game/ui/window/ui_system.h"

namespace game {

using Map = AnalyticsUtils::Map;

// --- life

void AnalyticsTracker::OnGameStarting() { AppLaunched = IsFirstLaunch = true; }

std::string AnalyticsTracker::LevelSnapshot() const {
    return ChunksManager::instance ? ChunksManager::instance->GetFinishedChunkString() : "";
}

void AnalyticsTracker::SendStartTime() {
    if (std::exchange(IsFirstLaunch, false)) Pellum::track("trackApplicationLoaded");
}

// Listens to the static events, which need no instance of their class.
void AnalyticsTracker::ListenToAll() {
    Listen<&AnalyticsTracker::HeroChooseMenu_EventAppeared>(UIHeroChooseMenu::EventAppeared);
    Listen<&AnalyticsTracker::HeroInfoMenu_EventAppeared>(UIHeroInfoMenu::EventAppeared);
    Listen<&AnalyticsTracker::HeroInfoMenu_EventChanged>(UIHeroInfoMenu::EventChanged);
    Listen<&AnalyticsTracker::HeroInfoMenu_EventUpgrading>(UIHeroInfoMenu::EventUpgrading);
    Listen<&AnalyticsTracker::OnCurrencyChanged>(CurrencyManager::EventChanged);
    Listen<&AnalyticsTracker::OnShardsChanged>(CurrencyManager::EventShardsChanged);
    Listen<&AnalyticsTracker::OnSoftCurrencyChanged>(CurrencyManager::EventChanged);
    Listen<&AnalyticsTracker::OnHardCurrencyChanged>(CurrencyManager::EventChanged);
    Listen<&AnalyticsTracker::MissionsManager_EventMissionEntered>(Missions::EventMissionEntered);
    Listen<&AnalyticsTracker::MissionsManagerMissionsResetting>(Missions::EventMissionsReseting);
    Listen<&AnalyticsTracker::MissionFlow_MissionCompleted>(MissionFlow::EventMissionCompleted);
    Listen<&AnalyticsTracker::OnQuestCompleted>(QuestManager::QuestCompleted);
    Listen<&AnalyticsTracker::UIChestScreen_OnSkipClicked>(UIChestScreen::SkipClicked);
    Listen<&AnalyticsTracker::UIRewardSummaryView_OnClaimStarted>(UIRewardSummaryView::ClaimStarted);
    Listen<&AnalyticsTracker::SendEventTowerStarted>(TeslaEventFlow::EventTowerEventStarted);
    Listen<&AnalyticsTracker::SendTowerLevelStart>(TeslaEventFlow::EventTowerLevelStarted);
    Listen<&AnalyticsTracker::SendEventHeapShowed>(RewardHeapController::HeapShowed);
    Listen<&AnalyticsTracker::SendEventHeapClaimed>(RewardHeapController::HeapClaimed);
    Listen<&AnalyticsTracker::SendTeslaEventShopOpened>(UIShop::TeslaEventShopOpened);
    Listen<&AnalyticsTracker::SendEventBattlePassOpened>(UIBattlePassScreen::Opened);
    Listen<&AnalyticsTracker::OnEventStopping>(TeslaEventController::EventStopping);
    Listen<&AnalyticsTracker::OnBattlePassLevelUpped>(BattlePassController::LevelUpped);
    Listen<&AnalyticsTracker::OnTeslaEventEnterButton>(UITeslaEventLaunchScreen::LaunchButtonClicked);
    Listen<&AnalyticsTracker::OnboardingLaunchFirstLevel>(TeslaEventFlow::EventTowerOnboardingLevelStarted);
    Listen<&AnalyticsTracker::LevelEndFunctions_EventGameplayFinished>(
        LevelEndFunctions::EventGameplayFinished);
}

void AnalyticsTracker::OnEnabled() {
    SingletonMono::OnEnabled();
    Reports::current = this;
    ListenToAll();
    Listen<&AnalyticsTracker::SendStartTime>(LevelFlowController::instance->EventInitStarted);
    Listen<&AnalyticsTracker::TrackSkinUnlocked>(HeroManager::instance->EventHeroUnlocked);
    Listen<&AnalyticsTracker::TrackMissionExitOnGameStart>(MissionFlow::EventMissionLeftAtStart);
    UISystem::AddShownListener<&AnalyticsTracker::OnQuestWindowShown, UIQuests>(this);
    UISystem::AddHiddenListener<&AnalyticsTracker::OnHeroMenuHidden, UIHeroMenu>(this);
}

void AnalyticsTracker::OnDisabled() {
    UISystem::RemoveShownListener<&AnalyticsTracker::OnQuestWindowShown, UIQuests>(this);
    UISystem::RemoveHiddenListener<&AnalyticsTracker::OnHeroMenuHidden, UIHeroMenu>(this);
}

void AnalyticsTracker::OnStarted() {
    if (std::exchange(AppLaunched, false)) SendCollectionEvent();
    if (MissionFlow::IsAtMissions()) ZubWrapper::TrackEvent("mission_level_start", GetMissionData());

    HeroManager::instance->EventHeroUpgraded.Add<&AnalyticsTracker::HeroManager_EventUpgraded>(this);
    LevelEndFunctions& end = *LevelEndFunctions::instance;
    end.EventContinueOnDeath.Add<&AnalyticsTracker::LevelEndFunctions_EventContinueOnDeath>(this);
    end.EventProceedLevel.Add<&AnalyticsTracker::SendTowerLevelComplete>(this);
    end.EventLevelFailed.Add<&AnalyticsTracker::SendTowerLevelFailed>(this);
    ReviveController& revive = *ReviveController::instance;
    revive.ReviveFlowInitiated.Add<&AnalyticsTracker::ReviveController_OnReviveFlowInitiated>(this);
    revive.ReviveFlowResultAcquired.Add<&AnalyticsTracker::ReviveController_OnReviveFlowResultAcquired>(this);
    PlayerStatsHandler::instance->EventDeath.Add<&AnalyticsTracker::SendPlayerDeadEvent>(this);
    EventButtonControllerHub::instance->BackButtonClicked.Add<&AnalyticsTracker::OnEventBackButton>(this);
    UIBossRewardScreen& chests = UISystem::Get<UIBossRewardScreen>();
    chests.EventRewardTaken.Add<&AnalyticsTracker::BossReward_EventRewardTaken>(this);
    chests.EventClosed.Add<&AnalyticsTracker::BossReward_EventClosed>(this);
}

// --- heroes and rewards

void AnalyticsTracker::SendCollectionEvent() {
    const HeroManager& heroes = *HeroManager::instance;
    std::string collection;
    for (const HeroType hero : heroes.GetAllPlayableHeroTypes()) {
        if (!heroes.IsUnlocked(hero)) continue;
        const size_t items = heroes.GetAutoGivenItems(hero).size() + heroes.GetShopGivenItems(hero).size();
        for (const std::string& value : {HeroTypeExtensions::GetId(hero), heroes.GetSkinName(hero),
                                         std::to_string(heroes.GetLevel(hero)), std::to_string(items),
                                         std::string(hero == HeroManager::GetSelected() ? "1" : "0")})
            collection += value + ",";
    }
    ZubWrapper::TrackEvent("skin_collection", collection);
}

void AnalyticsTracker::HeroChooseMenu_EventAppeared() { ZubWrapper::TrackEvent("hero_choose_menu"); }
void AnalyticsTracker::HeroInfoMenu_EventAppeared() { ZubWrapper::TrackEvent("hero_info_menu"); }

void AnalyticsTracker::HeroInfoMenu_EventChanged(HeroType oldHero, HeroType newHero) {
    const HeroManager& heroes = *HeroManager::instance;
    ZubWrapper::TrackEvent("skin_changed", HeroTypeExtensions::GetId(oldHero), heroes.GetLevel(oldHero),
                           HeroTypeExtensions::GetId(newHero), heroes.GetLevel(newHero));
}

void AnalyticsTracker::OnHeroMenuHidden() {
    if (std::exchange(heroUpgraded_, false)) SendCollectionEvent();
}

void AnalyticsTracker::HeroManager_EventUpgraded(HeroType hero) {
    const HeroManager& heroes = *HeroManager::instance;
    const int level = heroes.GetLevel(hero);
    std::string detail;
    if (level == HeroManager::StarsToMaster(hero)) {
        detail = heroes.GetSkinName(hero);
    } else if (const HeroAbility* ability = heroes.GetAbility(hero, level)) {
        detail = ability->item;
    }
    ZubWrapper::TrackEvent("skin_upgrade", HeroTypeExtensions::GetId(hero), detail, level);
}

void AnalyticsTracker::TrackSkinUnlocked(HeroType hero, const std::string& source) {
    if (unlockedHeroesInCurrentInstance_.insert(hero).second) TrackSkin("skin_unlocked", hero, source, 1, 1);
}

void AnalyticsTracker::TrackSkin(const std::string& trackEvent, HeroType hero, const std::string& source,
                                 double pReal, double pShown) {
    const HeroManager& heroes = *HeroManager::instance;
    const auto unlocked = std::ranges::count_if(heroes.GetAllPlayableHeroTypes(),
                                                [&](HeroType one) { return heroes.IsUnlocked(one); });
    const Map payload{{"skin", HeroTypeExtensions::GetId(hero)},
                      {"source", source},
                      {"p_real", pReal},
                      {"p_shown", pShown}};
    ZubWrapper::TrackEvent(trackEvent, AnalyticsUtils::ConvertToJson(payload), "", unlocked);
}

void AnalyticsTracker::BossReward_EventClosed() {
    TrackBossRewardManager("boss_reward_choice", std::exchange(lastBossReward_, nullptr).get());
}

void AnalyticsTracker::TrackBossRewardManager(const std::string& eventKey, const Reward* reward) {
    if (!reward) return;
    Map payload = Map::object();
    for (const RewardItem& item : reward->items) {
        const std::string type = NameOf(item.type);
        std::string key = type;
        for (int number = 2; payload.contains(key); ++number) key = type + "_" + std::to_string(number);
        payload[key] = item.type == RewardType::Hero ? HeroTypeExtensions::GetId(item.hero)
                                                     : std::to_string(item.amount);
    }
    payload["is_free"] = reward->isFree ? 1 : 0;
    ZubWrapper::TrackEvent(eventKey, AnalyticsUtils::ConvertToJson(payload));
}

void AnalyticsTracker::UIChestScreen_OnSkipClicked() { ZubWrapper::TrackEvent("chest_skipped"); }
void AnalyticsTracker::UIRewardSummaryView_OnClaimStarted(int multiplier) {
    ZubWrapper::TrackEvent("chest_summary_claim_started", multiplier);
}

// --- quests and missions

void AnalyticsTracker::OnQuestCompleted(Quest& quest) {
    ZubWrapper::TrackEvent(
        "quest_completed",
        AnalyticsUtils::ConvertToJson({{"Name", quest.Kind()}, {"Complexity", NameOf(quest.Complexity())}}));
}
void AnalyticsTracker::OnQuestWindowShown() {
    ZubWrapper::TrackEvent("window_shown", AnalyticsUtils::ConvertToJson({{"Name", "UIQuests"}}));
}

std::string AnalyticsTracker::GetMissionData() {
    const MissionFlow& mission = *MissionFlow::instance;
    return AnalyticsUtils::ConvertToJson(
        {{"hero", HeroTypeExtensions::GetId(HeroManager::GetSelected())},
         {"difficulty", NameOf(MissionsManager::GetCurrentMissionDifficulty())},
         {"mission_index", mission.MissionIndex()},
         {"pack_index", mission.PackIndex()},
         {"level_index", mission.LevelIndex() + 1},
         {"is_tutorial", mission.IsTutorPack() ? "True" : "False"}});
}

void AnalyticsTracker::LevelEndFunctions_EventGameplayFinished() {
    if (MissionFlow::IsAtMissions()) ZubWrapper::TrackEvent("mission_level_complete", GetMissionData());
}
void AnalyticsTracker::LevelEndFunctions_EventContinueOnDeath() {
    if (MissionFlow::IsAtMissions()) ZubWrapper::TrackEvent("mission_revive", GetMissionData());
}
void AnalyticsTracker::MissionFlow_MissionCompleted() {
    ZubWrapper::TrackEvent("mission_complete", GetMissionData());
}

void AnalyticsTracker::MissionsManager_EventMissionEntered(const MissionData& data) {
    ZubWrapper::TrackEvent(
        "mission_enter", AnalyticsUtils::ConvertToJson({{"mission_type", NameOf(data.MissionType)},
                                                        {"hero", HeroTypeExtensions::GetId(data.TargetHero)},
                                                        {"difficulty", NameOf(data.Difficulty)}}));
}

void AnalyticsTracker::MissionsManagerMissionsResetting() {
    const MissionLoader::MissionSlots missions = MissionsManager::LoadMissions();
    const auto played = std::ranges::count_if(missions, [](const auto& slot) { return !slot.has_value(); });
    ZubWrapper::TrackEvent("missions_timer_reset", played);
}

void AnalyticsTracker::TrackMissionExit(const std::string& source) {
    ZubWrapper::TrackEvent("mission_dropout",
                           AnalyticsUtils::ConvertToJson(
                               {{"source", source},
                                {"hero", HeroTypeExtensions::GetId(HeroManager::GetSelected())},
                                {"difficulty", NameOf(MissionsManager::GetCurrentMissionDifficulty())}}));
}

}  // namespace game
