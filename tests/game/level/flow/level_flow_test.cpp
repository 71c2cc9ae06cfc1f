#include "engine/core/random.h"
#include "game/base/game_speed.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/look/loose_part.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/exit_locks.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level/flow/revive_controller.h"
#include "game/level/flow/revive_popup.h"
#include "game/level_content/hostages/hostage.h"
#include "game/level_content/props/doors.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "game/ui/window/ui_system.h"
#include "support/played_game.h"

using namespace game;

namespace {
class LevelFlowTest : public PlayedGame {
protected:
    static int SavedPack() { return CoreLoopFlowState::instance->CurrentPackIndex.Value(); }
    static PlayerStatsHandler& Hero() { return *PlayerStatsHandler::instance; }
    void KillHero() { Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero); }
    // Starts, and steers until play is going.
    void StartPlaying() {
        Start();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        ASSERT_TRUE(SteerIntoPlay());
        LetGo();
        Hero().SaveHealthArmor();
    }
};
class Boss final : public EnemyFSM {
public:
    bool IsBoss() const override { return true; }
    void OnStarted() override {}  // this boss needs no numbers

protected:
    void Cycle(float) override {}
};
}  // namespace

TEST_F(LevelFlowTest, TheFirstLevelIsLoadedOnce) {
    Start();
    ASSERT_TRUE(PassUntil([] { return LevelManager::instance != nullptr; }));
    const Ref<LevelManager> first = LevelManager::instance;
    ASSERT_TRUE(PassUntil(&InLevel));
    EXPECT_TRUE(first);
}

TEST_F(LevelFlowTest, AThumbThatPullsWhileTheGameLoadsBeginsTheFirstLevel) {
    Start();
    Steer(kForward);
    EXPECT_TRUE(PassUntil(&Playing, 10));
}

TEST_F(LevelFlowTest, HisCapeIsStiffOnTheRideUpAndSwingsAfterIt) {
    KeyValueStore::Shared().Set("G_SelectedOutfit", "outfit_duskcape");
    KeyValueStore::Shared().Set("G_Outfit_outfit_duskcape", 1);
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    // The hero is dressed anew when the contract begins, so his cape is looked up each time.
    const auto swings = [] {
        return Character::instance->Object().GetComponentInChildren<LoosePart>()->Enabled();
    };
    EXPECT_FALSE(swings());
    ASSERT_TRUE(SteerIntoPlay());
    EXPECT_TRUE(swings());
}

static int Packs() { return CoreLoopPack::Shared().GetDifferentPacksCount(); }

// Each contract of the road, and the first of the next lap.
class WholeRoad : public LevelFlowTest, public testing::WithParamInterface<int> {
protected:
    // Fights against zombies take minutes, and have tests of their own.
    static bool IsAgainstZombies(GameModeType mode) {
        return mode == GameModeType::ZombieSurvival || mode == GameModeType::ZombieInfection;
    }
    static void Win() {
        GameMode::EventStartGameplay();
        GameMode::EventEndGameplay();
        GameMode::EventCompleteLevel();
    }
    void StartInContract(int pack) {
        Random::Seed(static_cast<uint64_t>(pack) + 1);
        KeyValueStore::Shared().Set("G_Current_Pack", pack);
        KeyValueStore::Shared().Flush();
        Start();
    }
};
INSTANTIATE_TEST_SUITE_P(Road, WholeRoad, testing::Range(0, Packs() + 1));

TEST_P(WholeRoad, PlayerWalksThroughEveryLevelAndIntoTheNextContract) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    const int pack = GetParam();
    StartInContract(pack);
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    for (int level = 0; level < road.GetLevelCount(pack); ++level) {
        ASSERT_EQ(Level(), road.GetLevelScene(pack, level).scenePath);
        // Other tests see whether the hero and the hostages who follow him can survive the levels.
        ProtectHero();
        for (const HostageAI* hostage : Find<HostageAI>())
            hostage->GetComponent<Damageable>()->SetHealth(1000);
        // Puzzles have tests of their own.
        for (ElectricDoor* door : Find<ElectricDoor>()) door->PowerOff();
        Pass(0.6f);  // until the exit knows that it has no power
        for (EndNodePowerDisabler* exit : Find<EndNodePowerDisabler>()) exit->PowerOff();
        if (IsAgainstZombies(road.GetLevelPack(pack).GetLevelInfo(level).overrideLevelType)) {
            Win();
        } else {
            ASSERT_TRUE(WalkToTheExit()) << Level();
        }
        EXPECT_EQ(SavedLevel(), (level + 1) % road.GetLevelCount(pack)) << "the next place is saved at once";
        const Ref<LevelFlowController> played = LevelFlowController::instance;
        ASSERT_TRUE(PassUntil([&] { return !played && InLevel(); })) << Level();
    }
    EXPECT_EQ(SavedPack(), pack + 1);
    EXPECT_EQ(Level(), road.GetLevelScene(pack + 1, 0).scenePath);
}

class KilledOnTheRoad : public WholeRoad {};
INSTANTIATE_TEST_SUITE_P(Road, KilledOnTheRoad, testing::Range(0, Packs(), Packs() / 6));

TEST_P(KilledOnTheRoad, GoesOnWhereHeStopped) {
    constexpr int kRounds = 16;
    const int start = GetParam();
    StartInContract(start);
    RandomSource moments(static_cast<uint64_t>(start) + 3);
    int pack = start, level = 0;
    for (int round = 0; round < kRounds; ++round) {
        Game().Tick(moments.Range(1, 900));
        if (InLevel() && moments.Chance(0.3f)) {
            ProtectHero();
            WalkToTheExit();
        }
        if (GameStateManager::instance) {
            KeyValueStore::Shared().Flush();
            pack = SavedPack();
            level = SavedLevel();
        }
        KillAndStart();
        ASSERT_TRUE(PassUntil([] { return InLevel(); })) << "round " << round;
        ASSERT_EQ(Level(), CoreLoopPack::Shared().GetLevelScene(pack, level).scenePath) << "round " << round;
    }
    EXPECT_GT(pack * 10 + level, start * 10) << "he got on meanwhile";
}

TEST_F(LevelFlowTest, TheFirstOutcomeCounts) {
    StartPlaying();
    const std::string level = Level();
    int failed = 0, ended = 0;
    LevelFlowController::instance->EventLevelFailed.Add(nullptr, [&](bool) { ++failed; });
    LevelEndFunctions::instance->EventGameplayFinished.Add(LevelEndFunctions::instance.Get(),
                                                           [&] { ++ended; });
    ASSERT_TRUE(WalkToTheExit());
    KillHero();  // a late bullet
    GameMode::EventFailLevel();
    GameMode::EventEndGameplay();
    Pass(0.5f);
    EXPECT_FALSE(Hero().Dead());
    EXPECT_EQ(failed, 0);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(SavedLevel(), 1);
    ASSERT_TRUE(PassUntil([&] { return Level() != level; }));
}

TEST_F(LevelFlowTest, DeathLeadsBackToTheStartOfThePackWithFullHealth) {
    Start();
    ASSERT_TRUE(PlayLevel());
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    KeyValueStore::Shared().Set("G_WeaponUnlocked_outfit_agirl", 1);
    KillHero();
    Pass(0.1f);
    EXPECT_TRUE(Hero().Dead());
    EXPECT_TRUE(CharacterState::instance->Runner.Value());
    GameMode::EventCompleteLevel();  // too late
    EXPECT_EQ(SavedLevel(), 0);
    ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
    EXPECT_EQ(Level(), CoreLoopPack::Shared().GetLevelScene(0, 0).scenePath);
    EXPECT_FALSE(CharacterState::instance->Runner.Value());
    EXPECT_EQ(Hero().HealthPercentage(), 1);
    EXPECT_EQ(KeyValueStore::Shared().Get("G_WeaponUnlocked_outfit_agirl", 1), 0)
        << "no weapon waits for another hero";
    EXPECT_EQ(Time::Scale(), GameSpeed::kPlay);
}

// A weapon that was bought for one hero is kept for him while another one plays.
TEST_F(LevelFlowTest, WhoGoesOnAfterADefeatKeepsTheWeaponsOfHisOtherHeroes) {
    const auto kept = [] { return KeyValueStore::Shared().Get("G_WeaponUnlocked_outfit_agirl", 0); };
    const auto loses = [&] {
        ASSERT_TRUE(SteerIntoPlay());
        LetGo();
        KillHero();
        ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIDeathScreen>(); }));
        EXPECT_EQ(kept(), 1) << "he may still go on";
    };
    Start();
    ASSERT_TRUE(PlayLevel());
    KeyValueStore::Shared().Set("G_WeaponUnlocked_outfit_agirl", 1);
    const std::string level = Level();
    loses();
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    UILastChancePopup::EventReviveButton();
    ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
    EXPECT_EQ(Level(), level);
    EXPECT_EQ(kept(), 1);

    loses();
    KillAndStart();
    ASSERT_TRUE(PassUntil(&InLevel));
    EXPECT_EQ(kept(), 0) << "he left instead of giving up";
}

TEST_F(LevelFlowTest, AfterHisFallNothingIsSlowAnyMore) {
    StartPlaying();
    KillHero();
    Pass(0.1f);
    EXPECT_LT(Time::Scale(), 1);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIDeathScreen>(); }));
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(LevelFlowTest, AContractHurtsLessAfterEachDefeatUntilItIsWon) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    StartPlaying();
    for (int defeat = 0; defeat < 6; ++defeat) {
        const float harm = Gameplay::harm;
        const Ref<LevelFlowController> lost = LevelFlowController::instance;
        KillHero();
        ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
        EXPECT_LT(Gameplay::harm, harm);
        ASSERT_TRUE(SteerIntoPlay());
        LetGo();
    }
    const Ref<LevelFlowController> won = LevelFlowController::instance;
    CoreLoopFlow::instance->DebugLastLevel();
    LevelManager::instance->LoadNextLevel();
    ASSERT_TRUE(PassUntil([&] { return !won && InLevel(); }));
    EXPECT_EQ(Gameplay::harm, road.GetHarm(1, 0));
}

TEST_F(LevelFlowTest, WhoeverOpensALevelByItsNameIsInNoContractAndNoTower) {
    KeyValueStore::Shared().Set("G_level_flow_type", static_cast<int>(LevelFlowType::EventTower));
    Start("device_rooms/poison");
    ASSERT_TRUE(SteerIntoPlay());
    EXPECT_EQ(Gameplay::harm, 1);
}

TEST_F(LevelFlowTest, WhoeverFallsInALevelThatHeOpenedByItsNameStillHasHisContract) {
    using enum LevelFlowType;
    for (const LevelFlowType flow : {Core, EventTower, EventIceBase}) {
        SCOPED_TRACE(NameOf(flow));
        End();
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_GameVersion", std::string("1.0.0"));
        saved.Set("G_level_flow_type", static_cast<int>(flow));
        // While the player is in an event, what he has in his contract is put aside.
        saved.Set(flow == Core ? "G_Inv_SecondaryWeapon" : "G_Inv_SecondaryWeapon_deepsave",
                  std::string("weapon_ak47"));
        saved.Flush();
        Start("device_rooms/poison");
        ASSERT_TRUE(SteerIntoPlay());
        const Ref<LevelFlowController> lost = LevelFlowController::instance;
        KillHero();
        ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
        KillAndStart();
        ASSERT_TRUE(PassUntil(&InLevel));
        EXPECT_EQ(CurrentFlow(), Core);
        EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "weapon_ak47");
    }
}

// Whoever closes the game while the hero rides on keeps the next level and what he earned in this one.
TEST_F(LevelFlowTest, MoneyIsPaidOnceAndWithTheProgress) {
    StartPlaying();
    const auto money = [] { return CurrencyManager::instance->GetCurrency(RewardType::Money); };
    const int before = money();
    RewardAdder::instance->TrackReward({RewardType::Money, 25});
    EXPECT_EQ(money(), before);
    ASSERT_TRUE(WalkToTheExit());
    EXPECT_EQ(SavedLevel(), 1);
    const int earned = RewardAdder::instance->GetCollected(RewardType::Money);
    EXPECT_GE(earned, 25);
    EXPECT_EQ(money(), before + earned);
    GameMode::EventCompleteLevel();
    EXPECT_EQ(money(), before + earned);
}

TEST_F(LevelFlowTest, AContractBeginsUnhurtWhateverHappenedOnTheLastRide) {
    StartPlaying();
    LevelManager::instance->DebugNextLastLevel();
    const Ref<LevelFlowController> first = LevelFlowController::instance;
    ASSERT_TRUE(PassUntil([&] { return !first && InLevel(); }));
    ASSERT_TRUE(SteerIntoPlay());
    Hero().GetHit(HitType::Indirect, nullptr, 3, kZero);
    ASSERT_LT(Hero().HealthPercentage(), 1);
    LevelExit::EventPlayerEnterStarted();
    GameMode::EventEndGameplay();
    Pass(0.5f);
    KeyValueStore::Shared().Flush();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EXPECT_EQ(SavedPack(), 1);
    EXPECT_EQ(Hero().HealthPercentage(), 1);
}

TEST_F(LevelFlowTest, ABossWithoutAModeOfHisOwnStandsInAnOrdinaryLevel) {
    StartPlaying();
    EnemyFSM* const boss[] = {&Game().ActiveScene().Create("boss").AddComponent<Boss>()};
    EnemyCollection::AddEnemies(boss);
    std::erase_if(GameModeController::instance->gameModes,
                  [](const auto& mode) { return mode->GameModeType() == GameModeType::Boss; });
    EXPECT_EQ(GameModeController::instance->ChooseGameMode().GameModeType(), GameModeType::Default);
}

TEST_F(LevelFlowTest, ATutorialWithoutABossEndsAsSolemnly) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(CoreLoopPack::Shared().GetLevelCount(0) - 1);
    Game().LoadScene(Level());
    Game().Tick(2);
    ASSERT_TRUE(WalkToTheExit());
    EXPECT_EQ(SavedPack(), 1);
    ASSERT_TRUE(PassUntil([] { return UIRateUsScreen::instance->Object().ActiveSelf(); }));
    ASSERT_TRUE(PassUntil([] { return !UIRateUsScreen::instance->Object().ActiveSelf(); }));
    const UITutorialFinalScreen& thanks = *UITutorialFinalScreen::instance;
    EXPECT_TRUE(thanks.Object().ActiveInHierarchy());
    EXPECT_GT(thanks.shade->Alpha(), 0.5f) << "the level flashes between them";
    const Ref<LevelFlowController> played = LevelFlowController::instance;
    ASSERT_TRUE(PassUntil([&] { return !played && InLevel(); }));
    EXPECT_TRUE(UIRateUsScreen::IsRateShown());
}

TEST_F(LevelFlowTest, LevelsLeaveNoListenerBehind) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    const auto listeners = [] {
        return std::vector{GameMode::EventIntroEnded.Count(),
                           GameMode::EventStartGameplay.Count(),
                           GameMode::EventEndGameplay.Count(),
                           GameMode::EventCompleteLevel.Count(),
                           LevelFlowController::EventGameplayStarted.Count(),
                           LevelFlowController::EventGameplayEnded.Count(),
                           UISystem::UpdateCounters.Count(),
                           CurrencyManager::EventChanged.Count()};
    };
    const std::vector<int> first = listeners();
    for (int load = 0; load < 50; ++load) {
        Game().LoadScene(Level());
        Game().Tick(3);
    }
    EXPECT_EQ(listeners(), first);
}

// --- a hero who dies in a live event is offered his life back

namespace {
class ReviveOfferTest : public LevelFlowTest {
protected:
    void DieInAnEvent() {
        StartPlaying();
        CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
        LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
        ReviveController::instance->ReviveFlowResultAcquired.Add(
            nullptr, [this](ReviveController&, const ReviveResult& result) { result_ = result; });
        LevelFlowController::instance->EventLevelFailed.Add(nullptr, [this](bool) { failed_ = true; });
        KillHero();
        ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
        EXPECT_EQ(Time::Scale(), 1) << "he lies there";
    }
    int Gems() { return CurrencyManager::instance->GetCurrency(RewardType::Gems); }

    std::optional<ReviveResult> result_;
    bool failed_ = false;
};
}  // namespace

TEST_F(ReviveOfferTest, GemsBringHimBackUnharmed) {
    DieInAnEvent();
    const int price = ReviveController::instance->GetModel().GemPrice;
    const int before = Gems();
    UIRevivePopup::GemButtonClicked();
    ASSERT_TRUE(PassUntil([&] {
        EXPECT_EQ(Gems(), Hero().Dead() ? before : before - price)
            << "who closes the game now paid for nothing";
        return result_.has_value();
    }));
    EXPECT_EQ(result_->Kind, ReviveResultKind::PerformedForGems);
    EXPECT_EQ(Gems(), before - price);
    EXPECT_FALSE(Hero().Dead());
    Pass(1);
    KillHero();  // nothing harms him for four seconds
    EXPECT_FALSE(Hero().Dead());
    EXPECT_FALSE(failed_);
}

TEST_F(ReviveOfferTest, AnAdvertCountsOnlyWhenWatched) {
    DieInAnEvent();
    UIRevivePopup::PrepareAdShow();
    const float passed = ReviveController::instance->GetModel().ClaimTimePassed;
    Pass(2);
    EXPECT_EQ(ReviveController::instance->GetModel().ClaimTimePassed, passed) << "the countdown waits for it";
    UIRevivePopup::CloseButtonClicked();
    UIRevivePopup::AdWatchResultAcquired(false);
    Pass(0.1f);
    EXPECT_FALSE(result_);
    UIRevivePopup::AdWatchResultAcquired(true);
    ASSERT_TRUE(PassUntil([&] { return result_.has_value(); }));
    EXPECT_FALSE(Hero().Dead());
}

TEST_F(ReviveOfferTest, NoLifeIsSoldForALevelThatIsLostMeanwhile) {
    DieInAnEvent();
    const int before = Gems();
    UIRevivePopup::GemButtonClicked();
    Game().Tick(2);
    GameMode::EventFailLevel();
    Pass(1.5f);
    EXPECT_FALSE(UISystem::IsOpened<UIRevivePopup>());
    EXPECT_TRUE(failed_);
    EXPECT_TRUE(Hero().Dead());
    EXPECT_FALSE(result_);
    EXPECT_EQ(Gems(), before);
}

TEST_F(ReviveOfferTest, DoesNotRunOutBehindAPause) {
    StartPlaying();
    KillHero();
    Pass(0.5f);
    TapKey("Escape");
    EXPECT_FALSE(GameSpeed::IsPaused());
}

TEST_F(ReviveOfferTest, DecliningOrWaitingLosesTheLevel) {
    DieInAnEvent();
    ASSERT_TRUE(PassUntil([&] { return result_.has_value(); }));
    EXPECT_EQ(result_->Kind, ReviveResultKind::SkippedByClaimTimer);
    EXPECT_TRUE(failed_);
}
