#include "game/core/publisher/analytics_utils.h"
#include "game/core/save/states_events.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/quests/quests_window.h"
#include "game/events/tower/tower_flow.h"
#include "game/level/flow/mini_boss_mode.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/tools/analytics/analytics_tracker.h"
#include "game/tools/analytics/level_snapshot.h"
#include "reported_game.h"
#include "support/tower_test.h"

using namespace game;
using nlohmann::json;

TEST(AnalyticsJson, IsOneLineWithTheIndentationOfADocument) {
    const AnalyticsUtils::Map map{{"number", 3}, {"part", 1.0}, {"text", "two\nlines"}, {"yes", true}};
    EXPECT_EQ(AnalyticsUtils::ConvertToJson(map),
              R"({  "number": 3,  "part": 1.0,  "text": "two\nlines",  "yes": true})");
    EXPECT_EQ(AnalyticsUtils::ConvertToJson({{"Name", "UIQuests"}}), R"({  "Name": "UIQuests"})");
    EXPECT_EQ(AnalyticsUtils::ConvertToJson(AnalyticsUtils::Map::object()), "{}");
    EXPECT_EQ(AnalyticsUtils::Shortest(0.1f), 0.1);
    EXPECT_EQ(AnalyticsUtils::AnalyticName(GameModeType::ZombieSurvival), "Survival");
    EXPECT_EQ(AnalyticsUtils::AnalyticName(GameModeType::Sniper), "Sniper");
}

namespace {
class Reporting : public Reported<> {
protected:
    // In the first level, where nothing was reported yet but the start.
    void Begin() {
        Start();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        start_ = TakeReports();
    }
    std::vector<Event> start_;
};
std::vector<std::string> KeysOf(const std::string& text) {
    std::vector<std::string> keys;
    const auto document = nlohmann::ordered_json::parse(text);
    for (const auto& [key, value] : document.items()) keys.push_back(key);
    return keys;
}
}  // namespace

TEST_F(Reporting, AStartIsToldOnce) {
    Begin();
    const auto count = [&](const std::string& name) {
        return std::ranges::count(start_, name, &Event::name);
    };
    EXPECT_EQ(count("trackApplicationLoaded"), 1);
    EXPECT_EQ(count("skin_collection"), 1);
    const auto heroes = std::ranges::find(start_, "skin_collection", &Event::name);
    EXPECT_EQ(heroes->values, json({"outfit_default,normal_default,0,0,1,"}));
    const auto step = std::ranges::find(start_, "trackTutorialStep", &Event::name);
    ASSERT_NE(step, start_.end());
    EXPECT_EQ(step->values, json({"tutorial", "lvl_1_game_loaded"}));

    LevelManager::instance->DebugRestartLevel();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    for (const Event& event : TakeReports()) {
        EXPECT_NE(event.name, "trackApplicationLoaded");
        EXPECT_NE(event.name, "skin_collection");
        EXPECT_NE(event.values, json({"tutorial", "lvl_1_game_loaded"}));
    }
}

TEST_F(Reporting, AKilledGameBeginsItsLevelOnce) {
    Start();
    for (const size_t begun : {1u, 0u}) {
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        Pass(1);
        EXPECT_EQ(Take("trackLevelStarted").size(), begun);
        KillAndStart();
    }
}

TEST_F(Reporting, TheWalletTellsHowMuchItHeldBefore) {
    Begin();
    CurrencyManager& wallet = *CurrencyManager::instance;
    const auto report = [&](RewardType type, int amount) {
        wallet.ChangeAmount(type, amount, "test");
        return TakeReports();
    };
    const auto expect = [&](RewardType type, int amount, const std::string& name, const json& values) {
        const std::vector<Event> events = report(type, amount);
        ASSERT_EQ(events.size(), 1u) << name;
        EXPECT_EQ(events[0].name, name);
        EXPECT_EQ(events[0].values, values);
    };
    const int tokens = wallet.GetCurrency(RewardType::Tokens), money = wallet.GetCurrency(RewardType::Money),
              gems = wallet.GetCurrency(RewardType::Gems);
    expect(RewardType::Tokens, 100, "tokens_income", {100, tokens, "test"});
    expect(RewardType::Tokens, -30, "tokens_outcome", {30, tokens + 100, "test"});
    expect(RewardType::Money, 100, "trackSoftIncome", {100, money, "test"});
    expect(RewardType::Money, -30, "trackSoftOutcome", {30, money + 100, "test"});
    expect(RewardType::Gems, 5, "trackHardIncome", {5, gems, "test"});
    expect(RewardType::Gems, -5, "trackHardOutcome", {5, gems + 5, "test"});
    for (const auto& [type, amount] :
         {std::pair(RewardType::Tags, 5), {RewardType::Roulette, 1}, {RewardType::Tokens, 0}})
        EXPECT_TRUE(report(type, amount).empty());
    wallet.ChangeShardsAmount(HeroType::outfit_shadow, 5, "test");
    EXPECT_EQ(Take("shards_income"), std::vector<json>({{5, 0, "test"}}));
}

TEST_F(Reporting, HeroesAreToldWhenTheyChange) {
    Begin();
    HeroManager& heroes = *HeroManager::instance;
    heroes.Unlock(HeroType::outfit_agirl, "gift");
    heroes.Unlock(HeroType::outfit_agirl, "gift");
    const std::vector<json> unlocked = Take("skin_unlocked");
    ASSERT_EQ(unlocked.size(), 1u);
    EXPECT_EQ(
        unlocked[0],
        json({2, R"({  "skin": "outfit_agirl",  "source": "gift",  "p_real": 1.0,  "p_shown": 1.0})", ""}));

    for (int star = 0; star < 3; ++star)
        UIHeroInfoMenu::EventUpgrading(HeroType::outfit_agirl);  // the player buys a star
    UISystem::Get<UIHeroMenu>().Hidden();
    UISystem::Get<UIHeroMenu>().Hidden();
    int upgrades = 0, collections = 0;
    for (const Event& event : TakeReports()) {
        upgrades += event.name == "skin_upgrade";
        collections += event.name == "skin_collection";
        if (event.name == "skin_upgrade") EXPECT_EQ(event.values[0], upgrades);
    }
    EXPECT_EQ(upgrades, 3);
    EXPECT_EQ(collections, 1);
}

TEST_F(Reporting, EachPrizeOfABossHasAKeyOfItsOwn) {
    Begin();
    const RewardPtr reward = Reward::Make(true, "chest",
                                          {{RewardType::Money, 10},
                                           {RewardType::Money, 20},
                                           {RewardType::Money, 30},
                                           {RewardType::Hero, 1, HeroType::outfit_shadow}});
    AnalyticsTracker::TrackBossRewardManager("boss_reward_choice", reward.get());
    AnalyticsTracker::TrackBossRewardManager("boss_reward_choice", nullptr);
    EXPECT_EQ(
        Take("boss_reward_choice"),
        std::vector<json>(
            {{R"({  "Money": "10",  "Money_2": "20",  "Money_3": "30",  "Hero": "outfit_shadow",  "is_free": 1})"}}));
}

TEST_F(Reporting, ALevelsEndCarriesWhatTheHeroHas) {
    Begin();
    ASSERT_TRUE(PlayLevel());
    const std::vector<Event> events = TakeReports();
    const auto end = std::ranges::find(events, "trackLevelCompleted", &Event::name);
    ASSERT_NE(end, events.end());
    EXPECT_EQ(KeysOf(end->values[0]),
              (std::vector<std::string>{"health", "armor", "weapon", "weapon upgraded", "weaponList",
                                        "difficulty", "contract", "skin_name"}));
    const auto step = [&](const char* name) {
        return std::ranges::count(events, json({"tutorial", name}), &Event::values);
    };
    EXPECT_EQ(step("lvl_1_player_moved"), 1);
    EXPECT_EQ(step("lvl_1_elevator_risen"), 1);
}

TEST_F(Reporting, TheContextSaysWhereThePlayerStandsInAnEvent) {
    Begin();
    EXPECT_THROW(AnalyticsTracker::BuildEventContext(EventType::None), OutOfRangeError);
    const std::vector<std::string> common{"event_number", "event_name", "level",  "level_description",
                                          "days",         "gems",       "tokens", "shards",
                                          "skin"};
    std::vector<std::string> tower = common;
    tower.insert(tower.end(), {"tower", "battle_pass_level", "death"});
    const std::string text = AnalyticsTracker::BuildEventContext(EventType::Tesla);
    EXPECT_EQ(KeysOf(text), tower);
    EXPECT_EQ(json::parse(text)["days"], -1) << "no event runs yet";
    TeslaFlowState::instance->CurrentLevelIndex.SetValue(1000);
    EXPECT_EQ(json::parse(AnalyticsTracker::BuildEventContext(EventType::Tesla))["level"],
              TeslaEventFlow::LevelCount());
    IceBaseEventState::instance->SetStartedEventCount(1);
    EXPECT_EQ(KeysOf(AnalyticsTracker::BuildEventContext(EventType::IceBase)), common);
}

namespace {
using ReportingInTower = Reported<TowerTest>;
}

// The floor of a mini boss is booked with his death, before the way to the exit.
TEST_F(ReportingInTower, AFloorIsCompletedOnce) {
    Begin();
    EnterHub();
    EnterFloor();
    GameModeMiniBoss::EventMiniBossDeath();
    WinFloor();
    EXPECT_EQ(Take("tower_level_completed").size(), 1u);
}

TEST_F(ReportingInTower, AMissionIsCompletedAlsoWhenTheGameIsKilledOnTheWayHome) {
    KeyValueStore::Shared().Set("G_Current_Pack", 13);
    Begin();
    MissionsManager::EnterMission(MissionLoader::LoadMission(0).value());
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InLevel() && MissionFlow::IsAtMissions(); }));
    LevelManager::instance->DebugNextLastLevel();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InLevel() && LevelManager::instance->IsLastLevel(); }));
    MissionsManager::FinishMission();
    GameMode::EventStartGameplay();
    GameMode::EventEndGameplay();
    Game().Tick();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    EXPECT_EQ(Take("mission_complete").size(), 1u);
}
