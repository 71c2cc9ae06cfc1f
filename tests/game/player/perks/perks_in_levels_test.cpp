#include "game/character/player_stats_handler.h"
#include "game/economy/rewards/level_progress.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "game/level_content/props/key_pickup.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/perks/simple_perks.h"
#include "support/played_game.h"

namespace game {
namespace {

// Levels played with a perk.
class PerksInLevels : public PlayedGame {
protected:
    void EnterWith(const std::string& perk, const std::string& level) {
        Start(level);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(perk), false, true);
    }
};

TEST_F(PerksInLevels, AHackerWalksPastKeypads) {
    EnterWith("perk_codehack", "device_rooms/keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));  // up to the terminal
    EXPECT_TRUE(PassUntil([&] { return Game().FindFirst<DeviceDisablerMiniGame>()->IsCompleted(); }, 5));
    EXPECT_TRUE(Gameplay::going) << "without its puzzle";
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(PerksInLevels, APicklockNeedsNoKey) {
    EnterWith("perk_keyhack", "device_rooms/key");
    ASSERT_TRUE(WalkTo({5, 4}));
    Pass(0.1f);
    EXPECT_FALSE(Game().FindFirst<KeyPickup>());
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(PerksInLevels, ATreasurerMakesMoreOfEveryCoin) {
    Start("first_steps_2");
    ASSERT_TRUE(SteerIntoPlay());
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_money"), true, false);
    PlayerInventory::instance->TryGetPerkInstance<AdditionalMoneyPerk>()->moneyIncreaseCoefficient = 3;
    EXPECT_TRUE(WalkToTheExit());
    const int collected = LevelProgress::Get().GetCollected(RewardType::Money);
    EXPECT_GE(collected, 9);
    EXPECT_EQ(collected % 3, 0);
}

TEST_F(PerksInLevels, AnExtraLifeWinsALevelThatWasLost) {
    EnterWith("perk_extralife", "night_shift_1");
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    Pass(0.2f);
    const Ref<LevelFlowController> level = LevelFlowController::instance;
    PlayerInventory::instance->SaveCheatDeathMark(true);
    PlayerStatsHandler::instance->GetHit(HitType::Indirect, nullptr, 1000, kZero);
    Pass(0.1f);
    ASSERT_TRUE(PlayerStatsHandler::instance->Dead());
    EXPECT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 8));
    EXPECT_TRUE(WalkToTheExit());
    EXPECT_TRUE(level) << "the same level";
}

TEST_F(PerksInLevels, AZombieWhoIsThrownOverBoardRisesOnDeck) {
    EnterWith("perk_zombie", "zombies/boarded");
    ASSERT_TRUE(SteerIntoPlay());
    ASSERT_TRUE(WalkTo({1.4f, 12}));
    PlayerInventory::instance->SaveCheatDeathMark(true);
    PlayerStatsHandler::instance->GetHit(HitType::Melee, nullptr, 1000, kRight * -16.0f);
    ASSERT_TRUE(PassUntil([] { return PlayerStatsHandler::instance->Dead(); }, 1));
    ASSERT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 8));
    Pass(2);
    EXPECT_GT(HeroPlace().y, -1);
}

}  // namespace
}  // namespace game
