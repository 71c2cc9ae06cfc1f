#include "game/character/player_stats_handler.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/level_progress.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/level/flow/exit_locks.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/intros/intros.h"
#include "game/level_content/hazards/zombie_doors.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/gem_rush_screen.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/ui/hud/goal_counter.h"
#include "game/weapons/attack/attacker_module.h"
#include "support/played_game.h"

using namespace game;

namespace {
class ModesTest : public PlayedGame {
protected:
    static GameModeType Mode() { return GameModeController::instance->GetActiveModeType(); }
    bool BeginPlay(const std::string& level) {
        Start(level);
        return SteerIntoPlay();
    }
    static void Kill(EnemyFSM& enemy) {
        enemy.GetHit(HitType::UnreflectableDirect, PlayerTargetUnit::instance.Get(), 1000, kUp);
    }
    // Removes all enemies but one, so that nobody interferes.
    static void SendOthersHome(const EnemyFSM* but) {
        for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
            if (enemy && enemy != but) enemy->Object().SetActive(false);
    }
};
}  // namespace

TEST_F(ModesTest, TheExitWaitsForTheMiniBossAndPlayForWhatHeDrops) {
    ASSERT_TRUE(BeginPlay("overtime_2"));
    LetGo();
    ASSERT_EQ(Mode(), GameModeType::MiniBoss);
    EnemyFSM& boss = *Find<WalkingBossFSM>().front();
    SendOthersHome(&boss);
    for (EndNodePowerDisabler* lock : Find<EndNodePowerDisabler>()) lock->PowerOff();
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
    boss.GetComponent<MasterFSM>()->SetEnabled(false);
    Kill(boss);
    Pass(0.1f);
    EXPECT_FALSE(Gameplay::going);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIMiniBossRewardScreen>(); }, 8));
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
    UISystem::Hide<UIMiniBossRewardScreen>();
    ASSERT_TRUE(PassUntil([] { return Gameplay::going; }, 5));
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    const float healthy = PlayerStatsHandler::instance->Health();
    PlayerStatsHandler::instance->GetHit(HitType::Indirect, nullptr, 1, kZero);
    EXPECT_LT(PlayerStatsHandler::instance->Health(), healthy) << "he was safe only while he read";
}

// Zombies who still sleep behind the doors don't count yet.
TEST_F(ModesTest, TheGoalCountsWhoIsAwake) {
    ASSERT_TRUE(BeginPlay("last_train_4"));
    LetGo();
    const UIGoalCounter& counter = *UIGoalCounter::ForMode(Mode());
    const auto shown = [&] { return std::stoi(counter.counterText->text); };
    const int awake = EnemyCollection::instance->GetEnemiesLeft();
    EXPECT_EQ(shown(), awake);
    Find<ZombiesActivator>().front()->MakeZombiesActive(true);
    EXPECT_GT(shown(), awake);
    EXPECT_EQ(shown(), EnemyCollection::instance->GetEnemiesLeft());

    // A guard who changes sides still counts as one man.
    EnemyFSM& guard = *Find<JohnnyFSM>().front();
    guard.Object().AddComponent<NonEnemyFSM>().Init(guard, {}, UnitRole::Enemy, 1);
    EXPECT_EQ(shown(), EnemyCollection::instance->GetEnemiesLeft());
}

TEST_F(ModesTest, WhoHasLostStrikesNobodyAnyMore) {
    ASSERT_TRUE(BeginPlay("night_shift_2"));
    LetGo();
    EXPECT_TRUE(AttackerModule::instance->Enabled());
    GameMode::EventFailLevel();
    EXPECT_FALSE(PlayerStatsHandler::instance->Dead());
    EXPECT_FALSE(AttackerModule::instance->Enabled());
}

TEST_F(ModesTest, GoldenMenHideUntilTheIntroFliesToThem) {
    Start("payroll_3");
    ASSERT_TRUE(
        PassUntil([] { return GameModeController::instance && GameModeController::instance->Mode(); }));
    ASSERT_EQ(Mode(), GameModeType::GemRush);
    EXPECT_TRUE(Find<GoldenJohnnyFSM>().empty() ||
                !Find<GoldenJohnnyFSM>().front()->Object().ActiveInHierarchy());
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    Pass(0.1f);
    EXPECT_FALSE(Find<GoldenJohnnyFSM>().empty());
}

TEST_F(ModesTest, ACoinThatFollowsHimIntoTheLiftIsCountedThere) {
    ASSERT_TRUE(BeginPlay("payroll_3"));
    LetGo();
    const int before = LevelProgress::Get().GetCollected(RewardType::Money);
    CollectableItem& coin = Game().ActiveScene().Create("coin").AddComponent<CollectableItem>(
        [](CollectableItem& thrown) { thrown.amount = 7; });
    LevelEndNode::instance->EventPlayerEnterStarted();
    EXPECT_EQ(UISystem::Get<UIGemRushScreen>().rewardCollectedText->text, std::to_string(before + 7));
    coin.Collect();
    EXPECT_EQ(LevelProgress::Get().GetCollected(RewardType::Money), before + 7) << "paid twice";
}

TEST_F(ModesTest, AShopIsVisitedOnce) {
    Start("whiteout_4");
    const Ref<LevelFlowController>& flow = LevelFlowController::instance;
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    ASSERT_EQ(Mode(), GameModeType::Shop);
    const UIProposalScreen* shop = UIProposalScreen::instance.Get();
    ASSERT_TRUE(PassUntil([&] { return shop->baseObject->ActiveSelf(); }, 10));
    const Ref<LevelFlowController> visited = flow;
    ASSERT_TRUE(PassUntil([&] {
        if (visited) PassMenuAndShop();
        return !visited && InLevel();
    }));
    EXPECT_NE(Mode(), GameModeType::Shop);
}

// Guards pass within range of the hero's rifle, and nobody has seen him yet.
TEST_F(ModesTest, WhoOnlyLooksAfterTheShopOfAContractStartsNoFight) {
    KeyValueStore::Shared().Set("G_Current_Pack", 1);
    KeyValueStore::Shared().Set("G_SelectedOutfit", "outfit_sleekhand");
    Start();
    ASSERT_TRUE(PassUntil([&] {
        if (InLevel()) PassMenuAndShop();
        return Playing();
    }));
    const int enemies = EnemyCollection::instance->GetEnemiesLeft();
    Pass(8);
    EXPECT_EQ(EnemyCollection::instance->GetEnemiesLeft(), enemies);
}

// The player pays for the hero's life, and must not stand in a level that nobody can win any more.
TEST_F(ModesTest, WhoComesBackAfterABossDiedWithHimHasWon) {
    ASSERT_TRUE(BeginPlay("night_shift_5"));
    LetGo();
    ASSERT_EQ(Mode(), GameModeType::Boss);
    EnemyFSM& boss = *Errands::LivingBoss();
    SendOthersHome(&boss);
    int ended = 0;
    GameMode::EventEndGameplay.Add(&boss, [&] { ++ended; });
    Kill(boss);
    PlayerStatsHandler::instance->Death(kUp, true);  // the hero dies too, and time runs at half its speed
    Pass(4);
    EXPECT_EQ(ended, 0);
    PlayerStatsHandler::instance->Revive();
    Pass(2);
    EXPECT_EQ(ended, 1);
}

TEST_F(ModesTest, WhoHasBeatenTheBossDoesNotDieOfWhatHeLeft) {
    ASSERT_TRUE(BeginPlay("payroll_5"));
    LetGo();
    Kill(*Errands::LivingBoss());
    for (const float seconds : {0.1f, 3.0f}) {  // before play ends, and behind the reward's screen
        Pass(seconds);
        PlayerStatsHandler::instance->GetHit(HitType::Indirect, nullptr, 1000, kUp);
        EXPECT_FALSE(PlayerStatsHandler::instance->Dead());
    }
}

TEST_F(ModesTest, WhoLeapsOnWhenTheBossFallsHasWon) {
    ASSERT_TRUE(BeginPlay("night_shift_5"));
    LetGo();
    EnemyFSM& boss = *Errands::LivingBoss();
    SendOthersHome(&boss);
    Kill(boss);
    Character::instance->SetEnabled(false);  // as while the hero's weapon carries him
    bool ended = false;
    GameMode::EventEndGameplay.Add(&boss, [&] { ended = true; });
    Pass(2);
    EXPECT_TRUE(ended);
}

TEST_F(ModesTest, AnIntroWithNothingToShowEndsAllTheSame) {
    ASSERT_TRUE(BeginPlay("night_shift_1"));
    LetGo();
    GemRushIntro& intro = Game().ActiveScene().Create("intro").AddComponent<GemRushIntro>();
    intro.InitAndStart();
    bool ended = false;
    intro.EventIntroEnd.Add(&intro, [&] { ended = true; });
    Pass(0.1f);
    EXPECT_TRUE(ended);
}
