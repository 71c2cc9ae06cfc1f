#include "game/character/player_stats_handler.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/menu/event_button_controller.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/tower/tower_windows.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/revive_popup.h"
#include "game/modes/heaps/reward_heap_controller.h"
#include "game/offers/shop_window.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/results/event_death_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "reported_game.h"
#include "support/tower_test.h"

using namespace game;

namespace {

struct CatalogueEvent {
    const char* name;
    const char* values;  // n a number, t a text
};
// Every event, in the order in which the player of this test causes them for the first time.
constexpr CatalogueEvent kCatalogue[]{
    {"skin_collection", "t"},
    {"hero_choose_menu", ""},
    {"hero_info_menu", ""},
    {"skin_unlocked", "ntt"},
    {"skin_changed", "nntt"},
    {"skin_upgrade", "ntt"},
    {"boss_reward_choice", "t"},
    {"quest_completed", "t"},
    {"window_shown", "t"},
    {"chest_skipped", ""},
    {"chest_summary_claim_started", "n"},
    {"missions_timer_reset", "n"},
    {"mission_enter", "t"},
    {"mission_level_start", "t"},
    {"mission_revive", "t"},
    {"mission_dropout", "t"},
    {"mission_level_complete", "t"},
    {"mission_complete", "t"},
    {"tower_event_onboarding_clicked", "ntt"},
    {"tower_event_started", "ntt"},
    {"tower_event_onboarding_backed", "nnt"},
    {"tower_event_onboarding_play", "nnt"},
    {"tower_level_started", "nntt"},
    {"tower_event_revive_shown", "nntt"},
    {"player_died", "t"},
    {"tower_event_revive_result", "nntt"},
    {"tower_level_failed", "nntt"},
    {"tower_event_heap_shown", "tt"},
    {"tower_event_heap_claimed", "nntt"},
    {"event_shop_open", "tt"},
    {"battle_pass_open", "tt"},
    {"battle_pass_level_increment", "ntt"},
    {"tower_level_completed", "nntt"},
    {"tower_event_ended", "ntt"},
};

class Catalogue : public Reported<TowerTest> {
protected:
    void EndMission() {
        while (MissionFlow::IsAtMissions()) {
            const Ref<LevelFlowController> level = LevelFlowController::instance;
            GameMode::EventStartGameplay();
            GameMode::EventEndGameplay();
            GameMode::EventCompleteLevel();
            ASSERT_TRUE(PassUntil([&] { return !level && InLevel(); }));
        }
    }
    void MeetHeroes() {
        HeroManager& heroes = *HeroManager::instance;
        UIHeroChooseMenu::EventAppeared();
        UIHeroInfoMenu::EventAppeared();
        heroes.Unlock(HeroType::outfit_agirl, "gift");
        UIHeroInfoMenu::EventChanged(HeroType::outfit_default, HeroType::outfit_agirl);
        heroes.Upgrade(HeroType::outfit_agirl);
    }
    void TakeRewards() {
        UIBossRewardScreen& chests = UISystem::Get<UIBossRewardScreen>();
        chests.EventRewardTaken(Reward::Make(true, "chest", {{RewardType::Money, 10}}));
        chests.EventClosed();
        QuestManager::instance->DebugCompleteQuest(0);
        UISystem::Get<UIQuests>().Shown();
        UIChestScreen::SkipClicked();
        UIRewardSummaryView::ClaimStarted(2);
    }
};

}  // namespace

TEST_F(Catalogue, OnePlayerLeavesEveryEventWithItsValuesInItsOrder) {
    KeyValueStore::Shared().Set("G_Current_Pack", 9);  // from here on there are missions
    KeyValueStore::Shared().Set("T_IsViewedMissionsMenu", 1);
    Begin();
    MeetHeroes();
    TakeRewards();

    Missions::EventMissionsReseting();
    const std::optional<MissionData> mission = MissionsManager::LoadMissions()[0];
    ASSERT_TRUE(mission);
    MissionsManager::EnterMission(*mission);
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InLevel() && MissionFlow::IsAtMissions(); }));
    LevelEndFunctions::instance->EventContinueOnDeath();
    MissionFlow::EventMissionLeftAtStart();
    EndMission();

    IEventController::EventRefreshed.Add(&Game().Persistent().Create("first sight"), [](EventType event) {
        GetEventState(event).SetIsStartOnboardingShown(event != EventType::Tesla);
    });
    TeslaEventState::instance->SetIsStartOnboardingShown(false);
    UITeslaEventLaunchScreen::LaunchButtonClicked();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    ASSERT_TRUE(WaitForOpenFloor());
    EventButtonControllerHub::instance->BackButtonClicked(EventType::Tesla);
    EnterFloor();
    Die();
    RewardHeapController::HeapShowed(RewardType::Gems);
    RewardHeapController::HeapClaimed(RewardType::Gems, 5, true);
    UIShop::TeslaEventShopOpened();
    UIBattlePassScreen::Opened();
    BattlePassController::LevelUpped(true);
    UIEventDeathScreen::ExitClicked();
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    EnterFloor();
    WinFloor();
    TeslaEventController::EventStopping();

    std::vector<std::string> order;
    std::map<std::string, std::string> shapes;
    for (const Event& event : TakeReports()) {
        std::string shape;
        for (const auto& value : event.values) shape += value.is_number() ? 'n' : 't';
        if (shapes.emplace(event.name, shape).second) order.push_back(event.name);
        EXPECT_EQ(shapes[event.name].substr(0, 1), shape.substr(0, 1)) << event.name;
    }
    std::vector<std::string> expected;
    for (const CatalogueEvent& one : kCatalogue) {
        expected.push_back(one.name);
        EXPECT_EQ(shapes.contains(one.name) ? shapes[one.name] : "nothing", one.values) << one.name;
    }
    std::erase_if(
        order, [&](const std::string& name) { return std::ranges::find(expected, name) == expected.end(); });
    EXPECT_EQ(order, expected);
    EXPECT_EQ(Saved().PlayerDeathCount.Value(), 1);
}
