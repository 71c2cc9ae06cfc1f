#include "engine/core/random.h"
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_hero.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/missions/missions_menu.h"
#include "game/events/quests/quests_window.h"
#include "game/menu/feature_buttons.h"
#include "game/modes/sniper/sniper_gameplay.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "support/played_game.h"

using namespace game;

namespace {

// A player in the middle of a contract, with a weapon that he bought. He goes on a mission from there.
class MissionPlay : public PlayedGame {
protected:
    MissionPlay() {
        KeyValueStore& store = KeyValueStore::Shared();
        store.Set("G_Current_Pack", 13);
        store.Set("T_AnimationFirstTime", 0);
        store.Set("T_IsViewedMissionsMenu", 1);
        store.Set("G_Outfit_outfit_agirl", 1);
        store.Set("outfit_default_stars", 10);
        Start();
        EXPECT_TRUE(PassUntil([] { return InLevel(); }));
        PlayerInventoryItemsState::instance->CurrentWeapon.SetValue("weapon_ak47");
        run_ = Run();
        KeyValueStore::Shared().Flush();
    }

    // What the player must find again after the mission.
    static std::string Run() {
        std::string run = HeroManager::GetSelected() == kFirstHero ? "rookie" : "somebody";
        run += " in " + std::to_string(CoreLoopFlowState::instance->CurrentPackIndex.Value()) + "." +
               std::to_string(SavedLevel());
        return run + " with " + PlayerInventoryItemsState::instance->CurrentWeapon.Value();
    }
    static int Won() { return MissionFlow::GetMissionsCompletedAmount(); }

    void TapCard(size_t slot) {
        const SceneObject& place = UISystem::Get<UIMissionsMenu>().missionsTransforms[slot]->Object();
        UIMission& card = *place.GetComponentInChildren<UIMission>();
        if (card.cover.cover->ActiveSelf()) Tap(card.cover.button->Object());
        Tap(card.button->Object());
    }
    // Enters the mission by the buttons, as a player does.
    void Enter(size_t slot) {
        Pass(3);  // until nothing opens by itself any more
        const auto menu = [] {
            return UISystem::IsOpened<UIMainMenu>() && !UISystem::IsAnimating<UIMainMenu>() &&
                   !UISystem::IsOpened<UIQuests>();
        };
        ASSERT_TRUE(PassUntil(menu));
        Tap(Game().FindFirst<UIMissionsButton>()->button->Object());
        Pass(0.5f);
        TapCard(slot);
        Pass(1.5f);
        const Ref<LevelFlowController> left = LevelFlowController::instance;
        Tap(UISystem::Get<UIMissionsMenu>().missionPopupsByDifficulty[slot].Popup->startButton->Object());
        ASSERT_TRUE(PassUntil([&] { return !left && InLevel(); }));
        ASSERT_TRUE(MissionFlow::IsAtMissions());
    }
    // Whether the missions' menu opens in the moment in which the reward is gone: the level must not flash
    // between them.
    bool MissionsFollowTheReward() {
        const auto& reward = UISystem::Get<UIMissionsRewardScreen>();
        return PassUntil([&] { return reward.IsOpened(); }) &&
               PassUntil([&] { return !reward.Object().ActiveSelf(); }) &&
               UISystem::IsOpened<UIMissionsMenu>();
    }
    bool ComeHome() {
        const Ref<LevelFlowController> mission = LevelFlowController::instance;
        return PassUntil([&] { return !mission && InLevel(); }) && !MissionFlow::IsAtMissions();
    }
    bool BeginToPlay() {
        const bool begun = SteerIntoPlay();
        LetGo();
        return begun;
    }
    void KillHero() { PlayerStatsHandler::instance->GetHit(HitType::Indirect, nullptr, 1000, kZero); }

    std::string run_;
};

}  // namespace

TEST_F(MissionPlay, AHeistIsWonAndTheOwnRunIsThereAgain) {
    Enter(0);
    EXPECT_EQ(HeroManager::GetSelected(), HeroType::outfit_agirl);
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
    ASSERT_TRUE(WalkToTheExit());
    EXPECT_EQ(Won(), 1) << "whatever he looks at now";
    EXPECT_TRUE(MissionsManagerState::instance->MissionCompleted[0].Value());
    const int money = CurrencyManager::instance->GetCurrency(RewardType::Money);
    EXPECT_TRUE(MissionsFollowTheReward());
    Pass(0.2f);
    TapCard(1);
    Pass(0.5f);
    EXPECT_FALSE(UISystem::Get<UIMissionsMenu>().missionPopupsByDifficulty[1].Popup->Object().ActiveSelf())
        << "the next one is chosen at home";
    ASSERT_TRUE(ComeHome());
    EXPECT_EQ(Run(), run_);
    EXPECT_EQ(Won(), 1);
    EXPECT_EQ(CurrencyManager::instance->GetCurrency(RewardType::Money), money)
        << "paid with the exit, and once";
    EXPECT_FALSE(MissionsManager::LoadMissions()[0]) << "its place is empty until tomorrow";
}

TEST_F(MissionPlay, WhoClosesTheGameAfterTheExitHasWon) {
    const int missions = MissionHeroUnlocker::instance->GetMissionsToUnlock(HeroType::outfit_imposter);
    FindRecord<&MissionProgressData::Type>(MissionFlowState::instance->MissionProgress, GameModeType::Sniper)
        ->Count.SetValue(missions - 1);
    Enter(0);
    ASSERT_TRUE(WalkToTheExit());
    KeyValueStore::Shared().Flush();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EXPECT_EQ(Run(), run_);
    EXPECT_EQ(Won(), missions);
    EXPECT_TRUE(HeroManager::instance->IsUnlocked(HeroType::outfit_imposter));
    EXPECT_EQ(TutorialState::GetLastUnlockedSkin(), kNoHero) << "the hero whom it won him was not shown";
}

TEST_F(MissionPlay, TheLastTargetEndsIt) {
    Enter(1);
    ASSERT_TRUE(BeginToPlay());
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    ASSERT_TRUE(WalkTo({nest.x, nest.z}, 0.6f));
    ASSERT_TRUE(PassUntil([] { return UISniperMode::instance->Object().ActiveSelf(); }, 6));
    for (SniperModeEnemyFSM* target : Game().FindAll<SniperModeEnemyFSM>())
        target->GetHit(HitType::Instant, PlayerTargetUnit::instance.Get(), 100, kForward);
    EXPECT_TRUE(MissionsFollowTheReward());
    ASSERT_TRUE(PassUntil([] { return UIConnector::GetTransition()->IsAnimating(); }));
    EXPECT_TRUE(UISystem::IsOpened<UIMissionsMenu>()) << "the level flashes before it is left";
    ASSERT_TRUE(ComeHome());
    EXPECT_EQ(Won(), 1);
    EXPECT_EQ(Run(), run_);
}

TEST_F(MissionPlay, ADeathLeadsHome) {
    Enter(0);
    ASSERT_TRUE(BeginToPlay());
    KillHero();
    ASSERT_TRUE(ComeHome());
    EXPECT_EQ(Run(), run_);
    EXPECT_EQ(Won(), 0);
    EXPECT_TRUE(MissionsManager::LoadMissions()[0]) << "he may try again";
}

// Whenever the game is killed, the player's own run is put aside or back in the game.
TEST_F(MissionPlay, TheRunSurvivesWheneverTheGameIsKilled) {
    RandomSource moments(5);
    for (int round = 0; round < 12; ++round) {
        if (!MissionFlow::IsAtMissions() && !MissionsManager::LoadMissions()[0]) break;
        if (!MissionFlow::IsAtMissions()) Enter(0);
        if (round == 10) {
            WalkToTheExit();
        } else if (moments.Chance(0.4f)) {
            MissionFlow::instance->ExitMission();  // the player gives up
        }
        Game().Tick(moments.Range(1, 400));
        if (moments.Chance(0.5f)) KeyValueStore::Shared().Flush();
        KillAndStart();
        ASSERT_TRUE(PassUntil([] { return InLevel(); })) << "round " << round;
        Pass(1);
        ASSERT_TRUE(PassUntil([] { return InLevel(); })) << "round " << round;
        if (MissionFlow::IsAtMissions()) {
            EXPECT_EQ(HeroManager::GetSelected(), HeroType::outfit_agirl);
        } else {
            EXPECT_EQ(Run(), run_) << "round " << round;
        }
    }
    if (MissionFlow::IsAtMissions()) {
        WalkToTheExit();
        ASSERT_TRUE(ComeHome());
    }
    EXPECT_EQ(Run(), run_);
    EXPECT_LE(Won(), 1);
}
