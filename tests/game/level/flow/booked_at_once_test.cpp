#include "game/character/player_stats_handler.h"
#include "game/core/save/states_hero.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/own_game_mode.h"
#include "game/screens/counters/currency_counter.h"
#include "game/screens/results/death_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "support/played_game.h"

using namespace game;

namespace {

// Progress and what it brings are saved in one moment: a device that loses its power keeps both or neither.
class BookedAtOnce : public PlayedGame {
protected:
    struct Place {
        int pack = 0, level = 0;
        bool operator==(const Place&) const = default;
    };
    static Place Saved() { return {CoreLoopFlowState::instance->CurrentPackIndex.Value(), SavedLevel()}; }
    static PlayerStatsHandler& Hero() { return *PlayerStatsHandler::instance; }
    static std::vector<int> Wallet() {
        const CurrencyManager& wallet = *CurrencyManager::instance;
        return {wallet.GetCurrency(RewardType::Money), wallet.GetCurrency(RewardType::Tokens),
                wallet.GetCurrency(RewardType::Gems)};
    }
    static Place PlaceOf(const std::string& scene) {
        const CoreLoopPack& road = CoreLoopPack::Shared();
        for (int pack = 0; pack < 20; ++pack)
            for (int level = 0; level < road.GetLevelCount(pack); ++level)
                if (road.GetLevelScene(pack, level).scenePath.ends_with(scene)) return {pack, level};
        throw Error("There is no level " + scene);
    }

    bool InLevelAfterKill() {
        KillAndStart();
        return PassUntil([] { return InLevel() && CurrencyManager::instance; });
    }
    // Starts in this level, as a player who has come so far.
    void ComeTo(const std::string& scene) {
        Start();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        const auto [pack, level] = PlaceOf(scene);
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(pack);
        CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(level);
        KeyValueStore::Shared().Flush();
        ASSERT_TRUE(InLevelAfterKill());
        ASSERT_TRUE(Level().ends_with(scene));
        protection_ = ProtectHero();
    }
    // Plays until the next place is saved.
    bool Win() {
        const Place place = Saved();
        const bool won = PassUntil([&] {
            if (Saved() != place) return true;
            if (!InLevel() || PassMenuAndShop() || SolvePuzzle()) return false;
            SteerTowards(NextGoal());
            if (!Playing()) return false;
            PlayerTargetUnit::instance->DisableTargeting();
            EnemyFSM* boss = Errands::LivingBoss();
            if (boss && glm::distance(boss->Position(), HeroPlace()) < 4)
                boss->GetHit(HitType::UnreflectableDirect, PlayerTargetUnit::instance.Get(), 1000, kUp);
            return false;
        });
        LetGo();
        return won;
    }
    bool StartPlaying() {
        const bool plays = SteerIntoPlay();
        LetGo();
        return plays;
    }
    void LoseProtection() { Hero().EventPreDamage.Remove(protection_); }

    // A weapon that waits in this contract for a hero whom the player has left.
    static constexpr const char* kWaitingWeapon = "G_WeaponUnlocked_outfit_agirl";

private:
    int protection_ = 0;
};

class LevelEnds : public BookedAtOnce, public testing::WithParamInterface<const char*> {
protected:
    ~LevelEnds() override { RewardManager::EventRewardReceived.Clear(); }
};
}  // namespace

TEST_P(LevelEnds, WithTheNextPlaceComesAllThatIsFree) {
    ComeTo(GetParam());
    CollectableItem::EventCollected(RewardType::Money, 7);
    CollectableItem::EventCollected(RewardType::Tokens, 2);
    const std::vector<int> before = Wallet();
    ASSERT_TRUE(Win());
    const std::vector<int> after = Wallet();
    EXPECT_GE(after[0], before[0] + 7);
    EXPECT_GE(after[1], before[1] + 2);

    const Place place = Saved();
    int late = 0;  // free rewards that come after the progress was saved, and could be lost
    RewardManager::EventRewardReceived.Add(
        nullptr, [&](const Reward& reward) { late += reward.isFree && reward.source != "inlevel_money"; });
    const Ref<LevelFlowController> won = LevelFlowController::instance;
    ASSERT_TRUE(WalkToTheExit());  // a mini boss's level was booked before the way to the exit
    ASSERT_TRUE(PassUntil([&] { return !won; }));
    EXPECT_EQ(late, 0);
    RewardManager::EventRewardReceived.Clear();
    End();

    ComeTo(GetParam());
    ASSERT_TRUE(Win());
    const std::vector<int> saved = Wallet();
    tapsTheWayOn = false;  // otherwise the player would buy his hero a star
    KillAndStart();
    // A hero who lay in the chest is shown before the level begins.
    ASSERT_TRUE(PassUntil([] { return LevelFlowController::instance && CurrencyManager::instance; }));
    EXPECT_EQ(Saved(), place);
    EXPECT_EQ(Wallet(), saved);
}
INSTANTIATE_TEST_SUITE_P(All, LevelEnds,
                         testing::Values("first_steps_4", "payroll_3", "payroll_5", "overtime_2",
                                         "overtime_5"),
                         [](const auto& test) { return std::string(test.param); });

// Coins still fly to the hero after the mini boss's death, which has saved the level.
TEST_F(BookedAtOnce, LateCoinsAreWrittenWithTheNextLevel) {
    ComeTo("overtime_2");
    ASSERT_TRUE(Win());
    const int before = Wallet()[0];
    CollectableItem::EventCollected(RewardType::Money, 7);
    EXPECT_EQ(Wallet()[0], before + 7);
    const Ref<LevelFlowController> won = LevelFlowController::instance;
    ASSERT_TRUE(WalkToTheExit());
    ASSERT_TRUE(PassUntil([&] { return !won && InLevel(); }));
    const int carried = Wallet()[0];
    EXPECT_GE(carried, before + 7);
    ASSERT_TRUE(InLevelAfterKill());
    EXPECT_EQ(Wallet()[0], carried);
}

// Coins that the hero collects are booked when the level is won: after a restart he would find them lying
// there again.
TEST_F(BookedAtOnce, WhatLiesAboutIsHisWithTheLevel) {
    ComeTo("deep_freeze_2");
    ASSERT_TRUE(StartPlaying());
    const std::vector<int> before = Wallet();
    RewardAdder::instance->RewardCoefficient = 3;
    std::map<RewardType, int> shown;
    RewardAdder::instance->EventRewardFlyIn.Add(
        nullptr, [&](const RewardItem& item) { shown[item.type] += item.amount; });
    for (const RewardType type : {RewardType::Money, RewardType::Tokens, RewardType::Gems})
        CollectableItem::EventCollected(type, 5);
    EXPECT_EQ(Wallet(), before);
    EXPECT_EQ(shown[RewardType::Money], 15);
    EXPECT_EQ(shown[RewardType::Tokens], 5);
    LevelEndFunctions::instance->ProceedLevelProgress();
    const std::vector<int> after = Wallet();
    EXPECT_EQ(after, (std::vector{before[0] + shown[RewardType::Money], before[1] + shown[RewardType::Tokens],
                                  before[2] + shown[RewardType::Gems]}));
    CollectableItem::EventCollected(RewardType::Gems, 5);
    EXPECT_EQ(Wallet()[2], after[2] + 5) << "nobody will come back for it";
}

TEST_F(BookedAtOnce, ADefeatStaysOneWheneverTheGameEnds) {
    for (const int ticks : {2, 10, 60, 200}) {
        SCOPED_TRACE(ticks);
        ComeTo("night_shift_2");
        LoseProtection();
        ASSERT_TRUE(StartPlaying());
        const std::vector<int> before = Wallet();
        for (const RewardType type : {RewardType::Money, RewardType::Tokens, RewardType::Gems})
            CollectableItem::EventCollected(type, 30);
        KeyValueStore::Shared().Set(kWaitingWeapon, 1);
        tapsTheWayOn = false;
        Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
        Pass(static_cast<float>(ticks) * Time::kTick);
        CollectableItem::EventCollected(RewardType::Gems, 30);  // these gems flew to the hero as he fell
        const std::vector<int> wallet = Wallet();
        EXPECT_GE(wallet[0], before[0] + 30);
        EXPECT_LT(wallet[1], before[1] + 30) << "no more than consoles him";
        EXPECT_EQ(wallet[2], before[2]) << "they lie there again";
        tapsTheWayOn = true;
        ASSERT_TRUE(InLevelAfterKill());
        EXPECT_EQ(SavedLevel(), 0);
        EXPECT_EQ(Hero().HealthPercentage(), 1);
        EXPECT_EQ(Wallet(), wallet);
        EXPECT_EQ(KeyValueStore::Shared().Get(kWaitingWeapon, 1), 0);
        End();
    }
}

TEST_F(BookedAtOnce, GemsOfALostLevelLeaveTheirCounter) {
    ComeTo("night_shift_2");
    LoseProtection();
    ASSERT_TRUE(StartPlaying());
    const auto shown = [&] {
        const auto counters = Game().FindAll<UICurrencyCounter>(true);
        return std::stoi(
            (*std::ranges::find(counters, RewardType::Gems, &UICurrencyCounter::type))->counterText->text);
    };
    const int gems = Wallet()[2];
    CollectableItem::EventCollected(RewardType::Gems, 30);
    Pass(1);
    EXPECT_EQ(shown(), gems + 30);
    tapsTheWayOn = false;
    Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIDeathScreen>(); }));
    EXPECT_EQ(shown(), gems);
}

TEST_F(BookedAtOnce, WhoPaidToGoOnGoesOnAlsoAfterALostTransition) {
    ComeTo("night_shift_2");
    LoseProtection();
    ASSERT_TRUE(StartPlaying());
    KeyValueStore::Shared().Set(kWaitingWeapon, 1);
    tapsTheWayOn = false;
    Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIDeathScreen>(); }));
    LevelEndFunctions::instance->ContinueLevelOnDeath();
    Game().Tick();
    tapsTheWayOn = true;
    ASSERT_TRUE(InLevelAfterKill());
    EXPECT_TRUE(Level().ends_with("night_shift_2"));
    EXPECT_EQ(Hero().HealthPercentage(), 1);
    EXPECT_EQ(KeyValueStore::Shared().Get(kWaitingWeapon, 0), 1);
}

// A player who dies later in the level and pays to go on does not meet the mini boss again, who carries a
// case with rewards.
TEST_F(BookedAtOnce, AMiniBossPaysOnceInAContract) {
    ComeTo("overtime_2");
    ASSERT_TRUE(Win());
    ASSERT_TRUE(PassUntil([] { return Gameplay::going; }));
    LoseProtection();
    tapsTheWayOn = false;
    Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIDeathScreen>(); }));
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    LevelEndFunctions::instance->ContinueLevelOnDeath();
    ASSERT_TRUE(PassUntil([&] { return !lost && InLevel(); }));
    EXPECT_TRUE(Level().ends_with("overtime_shop")) << Level();
}

TEST_F(BookedAtOnce, TheTutorialPaysOnceHoweverItEnds) {
    for (const auto& [scene, mode] : {std::pair{"night_shift_2", GameModeType::Default},
                                      {"overtime_2", GameModeType::MiniBoss},
                                      {"board_room_4", GameModeType::Hostages}}) {
        SCOPED_TRACE(scene);
        Start(scene);
        Game().Persistent().Create("mode").AddComponent<OwnGameMode>(
            [&](OwnGameMode& own) { own.mode = mode; });
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(0);
        CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(3);
        LevelManager::instance->LoadSavedData();
        int paid = 0, shown = 0;
        UITutorialFinalScreen& screen = *UITutorialFinalScreen::instance;
        RewardManager::EventRewardReceived.Add(
            &screen, [&](const Reward& reward) { paid += reward.source == "tutorial_reward"; });
        screen.EventClose.Add(&screen, [&] { ++shown; });
        const Ref<LevelFlowController> won = LevelFlowController::instance;
        ASSERT_TRUE(WalkToTheExit());
        ASSERT_TRUE(PassUntil([&] { return !won; }));
        EXPECT_EQ(paid, 1);
        EXPECT_EQ(shown, 1);
        End();
    }
}

// A shot that is still in the air must not leave a dead hero in a level that goes on.
TEST_F(BookedAtOnce, NothingHurtsHimUntilTheCaseIsOpened) {
    ComeTo("overtime_2");
    ASSERT_TRUE(Win());
    LoseProtection();
    const auto isHurt = [] {
        const float before = Hero().Health();
        Hero().GetHit(HitType::Projectile, nullptr, 1, kZero);
        return Hero().Health() < before;
    };
    Pass(0.5f);
    EXPECT_FALSE(isHurt());
    ASSERT_TRUE(PassUntil([] { return Gameplay::going; }));
    EXPECT_TRUE(isHurt());
}

// The hero and the mini boss may fall at once: then the level is lost, and nothing is paid for it.
TEST_F(BookedAtOnce, ALostLevelHasNoCase) {
    ComeTo("overtime_2");
    ASSERT_TRUE(StartPlaying());
    LoseProtection();
    tapsTheWayOn = false;
    Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
    EnemyFSM& boss = *game::Find<WalkingBossFSM>().front();
    boss.GetHit(HitType::UnreflectableDirect, PlayerTargetUnit::instance.Get(), 1000, kUp);
    Pass(8);
    EXPECT_TRUE(UISystem::IsOpened<UIDeathScreen>());
    EXPECT_EQ(SavedLevel(), 0);
}
