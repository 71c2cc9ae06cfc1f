#include <gtest/gtest.h>

#include "engine/data/record.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/user_metadata.h"
#include "game/core/types/hero_type.h"
#include "support/allocation_counter.h"
#include "support/saved_game.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
class SavedValues : public SavedGameTest {
protected:
    KeyValueStore& store = KeyValueStore::Shared();

    // The game is closed and started again, with what it had flushed.
    void Restart() {
        world.QuitApplication();
        Destroy(GameStateManager::instance->Object());
        world.Tick();
        store.Open(file);
        world.Persistent().Create("saved state").AddComponent<GameStateManager>();
    }
    void KeepInFile() { store.Open(file); }

    TemporaryFolder folder;
    const std::filesystem::path file = folder / "saves.db";
};

// Every saved value with its place in the state, as ".HostagesState.Amount = 3".
void List(const nlohmann::ordered_json& json, const std::string& place, std::vector<std::string>& lines) {
    if (json.is_object() && json.contains("_value")) {
        lines.push_back(place + " = " + json["_value"].dump());
    } else if (json.is_structured()) {
        for (const auto& [name, member] : json.items()) List(member, place + "." + name, lines);
    }
}
}  // namespace

// Some saved values belong to objects of a level, and come and go with each level that is loaded.
TEST_F(SavedValues, ThoseThatComeAndGoLeaveNothingBehind) {
    const auto comeAndGo = [](int times) {
        for (; times > 0; --times) PrefsWrapperInt();
    };
    comeAndGo(10000);
    const AllocationCounter allocations;
    comeAndGo(100000);
    EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(SavedValues, AFreshStoreReadsEveryDefault) {
    std::vector<std::string> lines;
    List(WriteJson(State()), "", lines);
    std::vector<std::string> unusual;
    for (const std::string& line : lines) {
        const std::string value = line.substr(line.find(" = ") + 3);
        if (value != "0" && value != "0.0" && value != "false" && value != "\"\"") unusual.push_back(line);
    }
    EXPECT_EQ(unusual, (std::vector<std::string>{
                           ".EventFlowState.FirstLaunch = true",
                           ".MissionsManagerState.CurrentMissionIndex = -1",
                           ".MissionsManagerState.MissionHeroes.0 = \"outfit_default\"",
                           ".MissionsManagerState.MissionHeroes.1 = \"outfit_default\"",
                           ".MissionsManagerState.MissionHeroes.2 = \"outfit_default\"",
                           ".MissionsManagerState.MissionDifficulty.0 = -1",
                           ".MissionsManagerState.MissionDifficulty.1 = -1",
                           ".MissionsManagerState.MissionDifficulty.2 = -1",
                           ".HeroManagerState.SelectedHero = \"outfit_default\"",
                           ".TutorialState.OnboardingShop = true",
                           ".TutorialState.FirstLoad = true",
                           ".TutorialState.AnimationFirstTime = true",
                           ".RewardGeneratorState.MissionRewardHeroes.0 = \"outfit_none\"",
                           ".RewardGeneratorState.MissionRewardHeroes.1 = \"outfit_none\"",
                           ".RewardGeneratorState.MissionRewardHeroes.2 = \"outfit_none\"",
                           ".ProposalManagerState.OnboardingShop = true",
                           ".ProposalManagerState.Level = -1",
                           ".BattlePassState.LastCellCollected = 30",
                           ".BattlePassState.LevelShown = -1",
                       }));
    EXPECT_GE(lines.size(), 280u) << "what was saved before is no longer read";
    EXPECT_EQ(store.Count(), 0u) << "reading creates no keys";
}

TEST_F(SavedValues, KeysAreThoseOfEverySaveSoFar) {
    // Written by hand into the store, each is what the state reads.
    const std::pair<const char*, std::function<int()>> numbers[] = {
        {"G_level_flow_type", [&] { return State().LevelManagerState.CurrentLevelFlowIndex.Value(); }},
        {"m_packs_completed_Frozen",
         [&] { return State().MissionFlowState.MissionProgress.back().Count.Value(); }},
        {"G_MissionDificulty2", [&] { return State().MissionsManagerState.MissionDifficulty[2].Value(); }},
        {"outfit_agirl_stars",
         [&] {
             return FindRecord<&HeroLevelData::Type>(State().HeroManagerState.HeroLevels,
                                                     HeroType::outfit_agirl)
                 ->Count.Value();
         }},
        {"kCoins", [&] { return State().CurrencyState.Currencies[0].Count.Value(); }},
        {"SurvivalExperience", [&] { return State().CurrencyState.Currencies.back().Count.Value(); }},
        {"kShards_outfit_yellowpip",
         [&] {
             return FindRecord<&ShardsData::HeroType>(State().CurrencyState.Shards,
                                                      HeroType::outfit_yellowpip)
                 ->Count.Value();
         }},
        {"G_Active_quest_start_level_progress_1",
         [&] { return State().QuestsState.CurrentQuests[1].StartLevelProgress.Value(); }},
        {"e_current_event_index", [&] { return State().EventsCalendarState.StartedEventCount(); }},
        {"icebase_current_event_index", [&] { return State().IceBaseEventState.StartedEventCount(); }},
        {"G_Purchases_shown_interstitial_count", [&] { return State().ShownInterstitialCount.Value(); }},
    };
    int value = 10;
    for (const auto& [key, read] : numbers) {
        store.Set(key, ++value);
        EXPECT_EQ(read(), value) << key;
    }
    store.Set("G_Inv_Perk_9", std::string("boots"));
    EXPECT_EQ(State().PlayerInventoryItemsState.Perks[9].Value(), "boots");
    store.Set("G_Outfit_outfit_none", 1);
    EXPECT_TRUE(State().HeroManagerState.IsUnlocked(kNoHero));
    store.Set("G_Outfit_outfit_none", 2);
    EXPECT_FALSE(State().HeroManagerState.IsUnlocked(kNoHero)) << "only 1 is true";
    store.Set("e_current_event_type_index", 2);
    EXPECT_TRUE(State().EventsCalendarState.IsEventRunning()) << "all but 0 is running";

    State().ProposalManagerState.OnboardingShop.SetValue(false);
    EXPECT_FALSE(TutorialState::instance->OnboardingShop.Value());
}

TEST_F(SavedValues, TheRunComesBackAfterAMissionWithARestartInBetween) {
    KeepInFile();
    auto& weapon = PlayerInventoryItemsState::instance->CurrentWeapon;
    weapon.SetValue("shotgun");
    State().HostagesState.Amount.SetValue(2);
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Missions);
    StateDeepSave::Save(LevelFlowType::Core);
    EXPECT_EQ(weapon.Value(), "") << "a mission starts with nothing";
    weapon.SetValue("knife");
    StateDeepSave::Save(LevelFlowType::Missions);
    StateDeepSave::Load(LevelFlowType::EventIceBase);
    EXPECT_EQ(weapon.Value(), "knife") << "flows without a stash change nothing";

    Restart();
    EXPECT_EQ(State().PlayerInventoryItemsState.CurrentWeapon.Value(), "knife");
    StateDeepSave::Load(LevelFlowType::Core);
    EXPECT_EQ(State().PlayerInventoryItemsState.CurrentWeapon.Value(), "shotgun");
    EXPECT_EQ(State().HostagesState.Amount.Value(), 2);
}

TEST_F(SavedValues, TwoTowerVisitsContinueOneRunOfTheirOwn) {
    KeepInFile();
    const auto enter = [] {
        StateDeepSave::Save(LevelFlowType::Core);
        StateDeepSave::Load(LevelFlowType::EventTesla);
    };
    const auto leave = [] {
        StateDeepSave::Save(LevelFlowType::EventTesla);
        StateDeepSave::Load(LevelFlowType::Core);
    };
    const auto ammo = []() -> auto& { return CharacterState::instance->Ammo; };
    ammo().SetValue(50);
    enter();
    EXPECT_EQ(ammo().Value(), 0);
    ammo().SetValue(7);
    leave();
    EXPECT_EQ(ammo().Value(), 50);
    Restart();
    enter();
    EXPECT_EQ(ammo().Value(), 7);
    Restart();
    ammo().SetValue(6);
    leave();
    EXPECT_EQ(ammo().Value(), 50);
    PrefsWrapperBase::ResetEventValuesToDefault();
    enter();
    EXPECT_EQ(ammo().Value(), 0) << "a new cycle of the event begins with a new run";
}

// The player goes from each flow to each other and back, also when the game is closed on the way.
TEST_F(SavedValues, EveryRunWaitsForItsPlayer) {
    KeepInFile();
    using enum LevelFlowType;
    constexpr LevelFlowType kFlows[] = {Core, Missions, EventTower, EventTesla, EventIceBase};
    const auto weapon = []() -> auto& { return PlayerInventoryItemsState::instance->CurrentWeapon; };
    const auto hero = []() -> auto& { return HeroManagerState::instance->SelectedHero; };
    const auto weaponIn = [](LevelFlowType flow) {
        if (flow == Core) return "katana";
        return flow == EventTower || flow == EventTesla ? "ak47" : "";
    };
    weapon().SetValue("katana");
    ChangeFlow(EventTower);
    weapon().SetValue("ak47");
    for (const LevelFlowType here : kFlows)
        for (const LevelFlowType there : kFlows)
            for (const bool closes : {false, true}) {
                if (here == there) continue;
                SCOPED_TRACE(testing::Message() << int(here) << " to " << int(there) << ", " << closes);
                ChangeFlow(Core);
                for (const LevelFlowType flow : {here, there, here, Core}) {
                    ChangeFlow(flow);
                    if (closes) Restart();
                    EXPECT_EQ(CurrentFlow(), flow);
                    EXPECT_EQ(weapon().Value(), weaponIn(flow));
                    EXPECT_EQ(hero().Value(), "outfit_default");
                    if (flow == Missions) hero().SetValue("outfit_agirl");
                    if (flow == Missions || flow == EventIceBase) weapon().SetValue("knife");
                }
            }
}

// A value that is left of one event would cost the player rewards of the next, or give them once more.
TEST_F(SavedValues, ANewEventBeginsWithNothingOfTheLast) {
    std::vector<std::string> left;
    const auto playAndReset = [&](auto& state) {
        ForEachSavedValue(state, []<typename T>(PrefsWrapper<T>& value) {
            if constexpr (std::is_same_v<T, std::string>) {
                value.SetValue("played");
            } else {
                value.SetValue(!value.DefaultValue());
            }
        });
        state.ResetState();
        ForEachSavedValue(state, [&](const auto& value) {
            if (value.Value() != value.DefaultValue()) left.push_back(value.Key);
        });
    };
    playAndReset(State().EventFlowState);
    playAndReset(State().IceBaseFlowState);
    playAndReset(State().BattlePassState);
    EXPECT_EQ(left, std::vector<std::string>{"e_card_timer"});
}

// In a run that has just begun the health was never written: it is only the default that the hero gives.
TEST_F(SavedValues, HealthThatWasNeverWrittenSurvivesAMission) {
    CharacterState::instance->Health.Clear();
    GameStateManager::instance->OnCreated();
    PrefsWrapperCharacterStat& health = CharacterState::instance->Health;
    health.SetDefaultValue(100);
    StateDeepSave::Save(LevelFlowType::Core);
    StateDeepSave::Load(LevelFlowType::Core);
    EXPECT_EQ(health.Value(), 100);
    health.SetDefaultValue(150);
    health.Clear();
    EXPECT_EQ(health.Value(), 150);
}

TEST_F(SavedValues, BuildingTheStateAgainKeepsTheRun) {
    State().PlayerInventoryItemsState.CurrentWeapon.SetValue("shotgun");
    world.Persistent().Create("another").AddComponent<GameStateManager>();
    StateDeepSave::Save(LevelFlowType::Core);
    StateDeepSave::Load(LevelFlowType::Core);
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "shotgun");
}

TEST_F(SavedValues, AnIceBaseLevelThatWasQuitGivesTheRunBack) {
    KeepInFile();
    State().PlayerInventoryItemsState.CurrentWeapon.SetValue("shotgun");
    StateDeepSave::Save(LevelFlowType::Core);
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
    Restart();
    LevelManagerState::instance->LeaveInterruptedLevel();
    EXPECT_EQ(State().LevelManagerState.CurrentLevelFlowType(), LevelFlowType::Core);
    EXPECT_EQ(State().PlayerInventoryItemsState.CurrentWeapon.Value(), "shotgun");

    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::EventTesla);
    LevelManagerState::instance->LeaveInterruptedLevel();
    EXPECT_EQ(State().LevelManagerState.CurrentLevelFlowType(), LevelFlowType::EventTower);
}

TEST_F(SavedValues, ResetForgetsEverythingForGood) {
    KeepInFile();
    State().CurrencyState.Currencies[0].Count.SetValue(500);
    store.Set("G_Benchmark_Needed", 0);
    store.Flush();
    GameStateManager::instance->Reset();
    EXPECT_EQ(State().CurrencyState.Currencies[0].Count.Value(), 0);
    EXPECT_FALSE(store.Has("G_Benchmark_Needed"));
    Restart();
    EXPECT_EQ(State().CurrencyState.Currencies[0].Count.Value(), 0);
}

TEST_F(SavedValues, EverySceneLoadAndPauseIsDurable) {
    KeepInFile();
    world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}, ""}; });
    const auto saved = [&] {
        store.Open(file);  // as if the game had just been killed
        return State().CurrencyState.Currencies[0].Count.Value();
    };
    State().CurrencyState.Currencies[0].Count.SetValue(1);
    world.LoadScene("level");
    world.Tick();
    EXPECT_EQ(saved(), 1);
    State().CurrencyState.Currencies[0].Count.SetValue(2);
    world.PauseApplication(true);
    EXPECT_EQ(saved(), 2);
    State().CurrencyState.Currencies[0].Count.SetValue(3);
    EXPECT_EQ(saved(), 2);
}

TEST_F(SavedValues, SavesOfOlderFormatsAreBroughtUpToDate) {
    KeepInFile();
    const auto stars = [&]() -> PrefsWrapperInt& {
        return FindRecord<&HeroLevelData::Type>(State().HeroManagerState.HeroLevels,
                                                HeroType::outfit_blackgoo)
            ->Count;
    };
    struct Case {
        int version, versionAfter, starsAfter;
        bool calendarOutdated;
    };
    int calls = 0;
    Tracked watcher;
    GameStateManager::EventCalendarOutdated.Add(&watcher, [&] { ++calls; });
    for (const Case& c : {Case{1, 2, 12, true}, Case{2, 2, 3, false}, Case{5, 5, 3, false}}) {
        store.Set("G_Outfit_outfit_blackgoo", 1);
        store.Set("m_is_at_mission", 1);
        State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Core);
        stars().SetValue(3);
        UserMetadata metadata;
        metadata.DataFormatVersion = c.version;
        metadata.SaveLocal();
        calls = 0;
        Restart();
        world.Tick();
        EXPECT_EQ(stars().Value(), c.starsAfter);
        EXPECT_EQ(UserMetadata::LoadLocal()->DataFormatVersion, c.versionAfter);
        EXPECT_EQ(UserMetadata::LoadLocal()->HeroCount, 2);
        EXPECT_EQ(calls, c.calendarOutdated);
        EXPECT_EQ(State().LevelManagerState.CurrentLevelFlowType(), LevelFlowType::Missions);
        EXPECT_FALSE(State().MissionFlowState.IsAtMissions.Value());
    }
    GameStateManager::EventCalendarOutdated.Clear();
}

TEST_F(SavedValues, AnUnreadableSummaryIsReportedOnce) {
    store.Set("user_metadata", std::string("{broken"));
    ExpectErrors();
    world.Tick();
    ASSERT_TRUE(UserMetadata::LoadLocal());
    EXPECT_EQ(UserMetadata::LoadLocal()->HeroCount, 1);
}

TEST_F(SavedValues, ACopyOfTheStateReplacesEverything) {
    State().HeroManagerState.SelectedHero.SetValue("outfit_agirl");
    State().PlayerInventoryItemsState.CurrentWeapon.SetValue("shotgun");
    StateDeepSave::Save(LevelFlowType::Core);
    State().IceBaseFlowState.PassedLevelCount.SetValue(4);
    State().CurrencyState.Currencies[6].Count.SetValue(99);
    nlohmann::ordered_json copy = WriteJson(State());
    copy["CurrencyState"]["Currencies"].erase(5);  // of a version without gems
    copy.erase("QuestsState");

    GameStateManager::instance->Reset();
    State().QuestsState.Date.SetValue("yesterday");
    GameStateManager::ForgetDeepSaveValues();
    auto state = std::make_unique<GameState>();
    ReadRecord(copy.dump(), "copy", *state);
    state->Init();
    GameStateManager::instance->ApplyCloudGameState(std::move(state));

    EXPECT_EQ(HeroManagerState::instance->SelectedHero.Value(), "outfit_agirl");
    EXPECT_EQ(store.Get("Keys", 0), 99) << "records get their keys back";
    EXPECT_EQ(store.Get("Gems", -1), 0) << "what the copy lacks is its default";
    EXPECT_EQ(CurrencyState::instance->Currencies.back().Type, RewardType::Gems);
    EXPECT_EQ(QuestsState::instance->Date.Value(), "");
    EXPECT_EQ(IceBaseFlowState::instance->PresentedPassedLevelCount, 4);
    StateDeepSave::Load(LevelFlowType::Core);
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "shotgun");
}

TEST_F(SavedValues, TheFlowTellsTheEvent) {
    EventType event;
    const std::pair<LevelFlowType, EventType> flows[] = {{LevelFlowType::Core, EventType::None},
                                                         {LevelFlowType::Missions, EventType::None},
                                                         {LevelFlowType::EventTower, EventType::Tesla},
                                                         {LevelFlowType::EventTesla, EventType::Tesla},
                                                         {LevelFlowType::EventIceBase, EventType::IceBase}};
    for (const auto& [flow, expected] : flows) {
        State().LevelManagerState.SetCurrentLevelFlowType(flow);
        EXPECT_EQ(LevelManagerState::TryGetCurrentEventType(event), expected != EventType::None);
        EXPECT_EQ(event, expected);
    }
    State().LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Core);
    EXPECT_THROW(LevelManagerState::GetCurrentEventType(), Error);
    EXPECT_THROW(Keys::EventsCalendar::GetPrefix(EventType::None), OutOfRangeError);
}
