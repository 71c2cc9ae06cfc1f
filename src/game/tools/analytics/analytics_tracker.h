#pragma once
#include <array>
#include <set>
#include <string>

#include "game/base/singletons.h"
#include "game/core/features/missions.h"
#include "game/core/features/reports.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"

namespace game {

class Quest;
class ReviveController;
struct ReviveResult;

// Listens to the whole game and reports what the player does, an event for each step. It changes nothing,
// except that it saves the count of deaths in the tower event. Each level has a tracker of its own.
class AnalyticsTracker final : public SingletonMono<AnalyticsTracker>, public Reports {
public:
    // Changes of these currencies have reports of their own, or none.
    static constexpr std::array ExcludedCurrencyChangeRewardTypes{RewardType::Money, RewardType::Gems,
                                                                  RewardType::Tags, RewardType::Roulette};
    static inline bool AppLaunched = false;   // the game was launched, and has not reported the heroes yet
    static inline bool IsFirstLaunch = true;  // no level has been loaded since the game was launched
    static void OnGameStarting();

    // Where the player stands in a live event; raises an error for a type without an event.
    static std::string BuildEventContext(EventType eventType);
    static int GetEventCurrentLevelIndex(EventType eventType);
    static std::string GetEventLevelDescription(EventType eventType);
    std::string TowerContext() const override { return BuildEventContext(EventType::Tesla); }
    std::string LevelSnapshot() const override;
    static std::string GetMissionData();

    static void TrackMissionExitOnGameStart() { TrackMissionExit("afk"); }
    static void TrackMissionExit(const std::string& source);
    static void TrackBossRewardManager(const std::string& eventKey, const Reward* reward);
    static void SendCollectionEvent();  // the heroes that the player has

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

private:
    void ListenToAll();
    void SendStartTime();

    // --- heroes and rewards
    void HeroChooseMenu_EventAppeared();
    void HeroInfoMenu_EventAppeared();
    void HeroInfoMenu_EventChanged(HeroType oldHero, HeroType newHero);
    void HeroInfoMenu_EventUpgrading(HeroType) { heroUpgraded_ = true; }
    void OnHeroMenuHidden();
    void HeroManager_EventUpgraded(HeroType hero);
    void TrackSkinUnlocked(HeroType hero, const std::string& source);
    void TrackSkin(const std::string& trackEvent, HeroType hero, const std::string& source, double pReal,
                   double pShown);
    void BossReward_EventRewardTaken(const RewardPtr& reward) { lastBossReward_ = reward; }
    void BossReward_EventClosed();
    void UIChestScreen_OnSkipClicked();
    void UIRewardSummaryView_OnClaimStarted(int multiplier);

    // --- the wallet
    void OnCurrencyChanged(RewardType type, int deltaAmount, int resultAmount, const std::string& reason);
    void OnSoftCurrencyChanged(RewardType type, int deltaAmount, int resultAmount, const std::string& reason);
    void OnHardCurrencyChanged(RewardType type, int deltaAmount, int resultAmount, const std::string& reason);
    void OnShardsChanged(HeroType, int deltaAmount, int resultAmount, const std::string& reason) {
        OnCurrencyChanged(RewardType::Shards, deltaAmount, resultAmount, reason);
    }

    // --- quests and missions
    void OnQuestCompleted(Quest& quest);
    void OnQuestWindowShown();
    void MissionsManager_EventMissionEntered(const MissionData& data);
    void MissionsManagerMissionsResetting();
    void MissionFlow_MissionCompleted();
    void LevelEndFunctions_EventGameplayFinished();
    void LevelEndFunctions_EventContinueOnDeath();

    // --- the tower event
    void SendEventTowerStarted();
    void OnEventStopping();
    void OnTeslaEventEnterButton();
    void OnboardingLaunchFirstLevel();
    void OnEventBackButton(EventType eventType);
    void SendTowerLevelStart();
    void SendTowerLevelComplete();
    void SendTowerLevelFailed();
    void SendPlayerDeadEvent();
    void ReviveController_OnReviveFlowInitiated(ReviveController& sender, int reviveIndex);
    void ReviveController_OnReviveFlowResultAcquired(ReviveController& sender, const ReviveResult& result);
    void SendEventHeapShowed(RewardType type);
    void SendEventHeapClaimed(RewardType type, int amount, bool isForGems);
    void SendTeslaEventShopOpened();
    void SendEventBattlePassOpened();
    void OnBattlePassLevelUpped(bool isSkipped);

    std::set<HeroType> unlockedHeroesInCurrentInstance_;  // reported already
    RewardPtr lastBossReward_;                            // taken on the screen that is still open
    bool heroUpgraded_ = false;                           // since the heroes were last reported
};

}  // namespace game
