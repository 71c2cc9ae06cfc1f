#include <set>

#include "engine/data/files.h"
#include "engine/time/trusted_clock.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/pellum.h"
#include "game/core/time/local_timer.h"
#include "game/core/types/hero_type.h"
#include "game/economy/economy_assets.h"
#include "game/economy/prizes/mission_reward_generator.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/events/framework/event_settings.h"
#include "game/events/icebase/icebase_event_controller.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/missions/missions_menu.h"
#include "game/events/tower/tower_event_controller.h"
#include "game/menu/feature_buttons.h"
#include "game/road/progression/mission_flow.h"
#include "game/widgets/lock.h"
#include "game/widgets/pop_up_notificator.h"
#include "support/menu_test.h"
#include "support/temporary_folder.h"

using namespace game;

// A player in the contract with which the missions open. His heroes have stars enough for any.
class MissionsTest : public MenuTest {
protected:
    MissionsTest() {
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2026) / 3 / 15));
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(RemoteConfigInitter::MissionsStartAtContract);
        State().CoreLoopFlowState.CurrentLevelIndex.SetValue(1);
        State().TutorialState.AnimationFirstTime.SetValue(false);
        State().TutorialState.IsViewedMissionsMenu.SetValue(true);
        for (const HeroType hero : {kFirstHero, HeroType::outfit_agirl, HeroType::outfit_trooper}) {
            FindRecord<&UnlockedHeroData::Type>(State().HeroManagerState.UnlockedHeroes, hero)
                ->IsUnlocked.SetValue(true);
            FindRecord<&HeroLevelData::Type>(State().HeroManagerState.HeroLevels, hero)->Count.SetValue(10);
        }
        setUpWindows = [](Scene& scene) { scene.Create("Missions' flow").AddComponent<MissionFlow>(); };
        SceneObject& events = world.Persistent().Create("live events");
        events.AddComponent<TeslaEventController>();
        events.AddComponent<IceBaseEventController>();
        IEventController::EventRefreshed.Add(
            &events, [](EventType event) { GetEventState(event).SetIsStartOnboardingShown(true); });
    }
    ~MissionsTest() override { TrustedClock::FollowRealTime(); }
    static UIMissionsMenu& Menu() { return Get<UIMissionsMenu>(); }
    std::vector<UIMission*> Cards() { return Menu().Object().GetComponentsInChildren<UIMission>(); }
    UIMissionPopup* Popup() {
        for (const auto& [difficulty, popup] : Menu().missionPopupsByDifficulty)
            if (popup->Object().ActiveInHierarchy()) return popup.Get();
        return nullptr;
    }
    void LetPeriodEnd() {
        State().MissionsManagerState.RefreshMissionsTime.SetValue(
            LocalTimer::FromDateTimeToString(TrustedClock::Now() - std::chrono::hours(25)));
    }
    static int Tokens() { return CurrencyManager::instance->GetCurrency(RewardType::Tokens); }
};

TEST_F(MissionsTest, ThreeComeADay) {
    StartLevel();
    const MissionLoader::MissionSlots first = MissionsManager::LoadMissions();
    EXPECT_EQ(first[0]->TargetHero, HeroType::outfit_agirl);
    EXPECT_EQ(first[1]->TargetHero, kFirstHero);
    EXPECT_EQ(first[2]->TargetHero, HeroType::outfit_trooper);
    StartLevel();
    EXPECT_EQ(MissionsManager::LoadMissions(), first);
    EXPECT_TRUE(Missions::Get().HasMissionsNotifications());
    MissionsManager::SaveMissionViewedStatus(true);
    RewardGeneratorChooser::GenerateMissionsReward(0);

    std::set<HeroType> heroes;
    for (int day = 0; day < 40; ++day) {
        LetPeriodEnd();
        Pass(0.1f);
        EXPECT_FALSE(Missions::Get().HasTimerReset());
        const MissionLoader::MissionSlots missions = MissionsManager::LoadMissions();
        for (const auto& mission : missions) heroes.insert(mission.value().TargetHero);
        EXPECT_TRUE(HeroManager::instance->IsUnlocked(missions[0]->TargetHero));
        EXPECT_NE(missions[0]->TargetHero, missions[1]->TargetHero);
    }
    EXPECT_TRUE(Missions::Get().HasMissionsNotifications());
    EXPECT_FALSE(MissionRewardGenerator::HasSavedRewards()) << "they bring prizes of their own";
    EXPECT_GT(heroes.size(), 5u);
}

TEST_F(MissionsTest, WhatWasPlayedHasLeftWhenNewOnesComeAtTheStart) {
    State().MissionsManagerState.MissionDifficulty[0].SetValue(static_cast<int>(MissionDifficulty::Easy));
    State().MissionsManagerState.MissionCompleted[0].SetValue(true);
    LetPeriodEnd();
    bool hasLeft = false;
    Missions::EventMissionsReseting.Add(&world.Persistent().Create("listener"),
                                        [&] { hasLeft = !MissionsManager::LoadMissions()[0]; });
    StartLevel();
    EXPECT_TRUE(hasLeft) << "the report counts it as unplayed";
}

TEST_F(MissionsTest, NoneComeBeforeTheirContract) {
    State().CoreLoopFlowState.CurrentPackIndex.SetValue(RemoteConfigInitter::MissionsStartAtContract - 1);
    StartLevel();
    EXPECT_FALSE(Missions::Get().IsMissionsUnlocked());
    EXPECT_EQ(MissionsManager::LoadMissions(), MissionLoader::MissionSlots{});
}

TEST_F(MissionsTest, ThePresentUnderACoverIsGivenOnce) {
    StartLevel();
    Missions::Get().OpenMissionsMenu();
    Pass(0.5f);
    ASSERT_EQ(Cards().size(), 3u);
    EXPECT_TRUE(Menu().timer->Object().ActiveInHierarchy()) << "he sees how long they stay";
    const int tokens = Tokens();
    Tap(*Cards()[0]->cover.button);
    Tap(*Cards()[1]->cover.button);
    EXPECT_EQ(Tokens(), tokens + 2 * RewardGeneratorChooser::kNewMissionTokenCount);
    Menu().OnBackButtonClick();
    Pass(0.5f);
    StartLevel();
    Missions::Get().OpenMissionsMenu();
    Pass(0.5f);
    EXPECT_FALSE(Cards()[0]->cover.cover->ActiveSelf());
    EXPECT_TRUE(Cards()[2]->cover.cover->ActiveSelf());
}

TEST_F(MissionsTest, PlayerLooksAtOneAndPlaysIt) {
    FindRecord<&HeroLevelData::Type>(State().HeroManagerState.HeroLevels, HeroType::outfit_trooper)
        ->Count.SetValue(9);
    StartLevel();
    Missions::Get().OpenMissionsMenu();
    Pass(0.5f);
    for (UIMission* card : Cards()) Tap(*card->cover.button);
    Tap(*Cards()[2]->button);
    EXPECT_EQ(Popup(), nullptr) << "he lacks a star";
    const auto message = [&] { return Menu().Object().GetComponentInChildren<UIPopUpMessage>(); };
    EXPECT_TRUE(message());
    for (int look = 0; look < 2; ++look) {
        Tap(*Cards()[0]->button);
        EXPECT_FALSE(message()) << "it speaks of another one";
        Pass(4);
        ASSERT_NE(Popup(), nullptr);
        EXPECT_FLOAT_EQ(Popup()->rewardCanvasGroup->alpha, 1);
        Tap(*Popup()->cancelButton);
        Pass(1);
        EXPECT_EQ(Popup(), nullptr);
    }
    Tap(*Cards()[0]->button);
    Pass(2);
    Tap(*Popup()->startButton);
    Pass(2);
    EXPECT_TRUE(MissionFlow::IsAtMissions());
    EXPECT_EQ(HeroManager::GetSelected(), HeroType::outfit_agirl);
    EXPECT_EQ(MissionsManager::GetCurrentMissionDifficulty(), MissionDifficulty::Easy);
}

TEST_F(MissionsTest, TheirButtonIsLockedUntilItsLockBreaks) {
    State().TutorialState.IsViewedMissionsMenu.SetValue(false);
    State().CoreLoopFlowState.CurrentLevelIndex.SetValue(0);
    // Otherwise a hero is offered first.
    State().RewardGeneratorState.PackWithHeroReward.SetValue(RemoteConfigInitter::MissionsStartAtContract);
    StartLevel({.WithMenuButtons = true});
    const UIMissionsButton* button = world.FindFirst<UIMissionsButton>();
    ASSERT_TRUE(button);
    const auto state = [&] { return button->GetComponent<UIButtonStates>()->MyState(); };
    for (int i = 0; i < 900 && !button->uiLock->Object().ActiveInHierarchy(); ++i) world.Tick();
    ASSERT_TRUE(button->uiLock->Object().ActiveInHierarchy());
    EXPECT_EQ(state(), UIButtonStates::State::Locked);
    Pass(4);
    EXPECT_TRUE(IsOpen<UIMissionsMenu>());
    EXPECT_NE(state(), UIButtonStates::State::Locked);
}

TEST_F(MissionsTest, TheirButtonCallsUntilTheyWereSeen) {
    StartLevel({.WithMenuButtons = true});
    const UIButtonStates& button = *world.FindFirst<UIMissionsButton>()->GetComponent<UIButtonStates>();
    EXPECT_EQ(button.MyState(), UIButtonStates::State::Notified);
    Missions::Get().OpenMissionsMenu();
    Pass(1);
    Tap(*Menu().backButton);
    Pass(1);
    ASSERT_TRUE(IsOpen<UIMainMenu>());
    EXPECT_EQ(button.MyState(), UIButtonStates::State::Active);
}

TEST_F(MissionsTest, NewOnesComeWhileTheMenuIsOpen) {
    StartLevel();
    Missions::Get().OpenMissionsMenu();
    Pass(0.5f);
    for (UIMission* card : Cards()) Tap(*card->cover.button);
    LetPeriodEnd();
    Pass(3);
    ASSERT_EQ(Cards().size(), 3u);
    for (UIMission* card : Cards()) {
        EXPECT_TRUE(card->cover.cover->ActiveInHierarchy());
        EXPECT_FLOAT_EQ(card->Object().LocalScale().x, 1);
    }
    Tap(*Cards()[0]->cover.button);
    Tap(*Cards()[0]->button);  // opens the mission's page, which closes when new missions come
    Pass(2);
    LetPeriodEnd();
    Pass(3);
    EXPECT_EQ(Popup(), nullptr);
    EXPECT_TRUE(Cards()[0]->cover.cover->ActiveInHierarchy());

    // A player who has just started a mission plays it, although new ones come.
    Tap(*Cards()[0]->cover.button);
    const HeroType hero = Cards()[0]->GetMissionData().TargetHero;
    Tap(*Cards()[0]->button);
    Pass(2);
    Tap(*Popup()->startButton);
    LetPeriodEnd();
    Pass(3);
    EXPECT_TRUE(MissionFlow::IsAtMissions());
    EXPECT_EQ(HeroManager::GetSelected(), hero);
}

TEST_F(MissionsTest, ABrokenDateIsReportedAndANewDayBegins) {
    StartLevel();
    const TemporaryFolder folder;
    SetPlayerFolder(folder.Path());
    Pellum::init();
    State().MissionsManagerState.RefreshMissionsTime.SetValue("yesterday");
    MissionsManager& missions = *MissionsManager::instance;
    const std::chrono::minutes day(RemoteConfigInitter::MissionsResetTimerMinutes());
    for (int i = 0; i < 2; ++i) EXPECT_GT(missions.GetResetTime(), day - std::chrono::seconds(2));
    const std::string reports = ReadFile(folder / "analytics.log");
    const size_t report = reports.find("timer_failed");
    EXPECT_NE(report, std::string::npos);
    EXPECT_EQ(reports.find("timer_failed", report + 1), std::string::npos);
    SetPlayerFolder("");
}

TEST_F(MissionsTest, AMissionThatIsNotThereChangesNothing) {
    const auto none = MissionsPack::Read(
        R"({"modes": [{"mode": "Sniper", "tutorial": ["a"]}],
            "missions": [{"mode": "Sniper", "difficulty": "Easy", "location": "office", "packs": [["a"]]},
                         {"mode": "Sniper", "difficulty": "Medium", "location": "office", "packs": [["a"]]},
                         {"mode": "Sniper", "difficulty": "Hard", "location": "office", "packs": [["a"]]}]})",
        "missions.json");
    MissionFlow::SetPack(*none);
    StartLevel();
    State().CharacterState.Ammo.SetValue(5);
    MissionsManager::EnterMission({.MissionType = GameModeType::Stealth});
    EXPECT_FALSE(MissionFlow::IsAtMissions());
    EXPECT_EQ(State().CharacterState.Ammo.Value(), 5);
    MissionFlow::missionsPack = nullptr;
}
