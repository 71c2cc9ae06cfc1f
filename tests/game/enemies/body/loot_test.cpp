#include "game/enemies/body/loot_on_death.h"

#include "game/core/config/item_tables.h"
#include "game/core/config/remote_config.h"
#include "game/enemies/body/coin_spray.h"
#include "game/level_content/pickups/collectable_item.h"
#include "support/guarded_floor.h"

// The money of an enemy.
namespace game {
namespace {

using LootTest = GuardedFloor;

TEST_F(LootTest, OnlyEverySoManiethCoinIsWorthSomething) {
    static int worthless = 0, made = 0;
    struct Coin final : Component, ILootItem {
        void MakeWorthless() override { ++worthless; }
    };
    static const Template coin{"coin", [](SceneObject& object) {
                                   ++made;
                                   object.AddComponent<Rigidbody>();
                                   object.AddComponent<Coin>();
                               }};
    LootOnDeath& loot = Create("hoard").AddComponent<LootOnDeath>([](LootOnDeath& hoard) {
        hoard.SetLoot(10, 3, &coin);
        hoard.RewardMultiplier = 1.25f;
    });
    world.Tick();
    EXPECT_EQ(made, 12);
    EXPECT_EQ(worthless, 8);
    loot.DropMoney(10);
    EXPECT_EQ(made, 12);
    loot.AdditionalMoneyDrop(2);
    EXPECT_EQ(made, 14) << "what was left of the first batch stays where it is";
}

TEST_F(LootTest, HisMoneyIsWhatTheRemoteConfigurationSays) {
    RemoteConfigInitter::EnemyLootConfig =
        std::make_shared<EnemyLootConfig>(EnemyLootConfig{{{"enemy_johnny", 9, 4, 4}}});
    EnemyFSM& guard = AddGuard({0, 0, 20});
    world.Tick(2);
    Kill(guard);
    int coins = 0, money = 0;
    for (const CollectableItem* coin : world.ActiveScene().FindAll<CollectableItem>()) {
        ++coins;
        money += coin->amount;
    }
    EXPECT_EQ(coins, 9);
    EXPECT_EQ(money, 3);
    RemoteConfigInitter::EnemyLootConfig = nullptr;
}

}  // namespace
}  // namespace game
