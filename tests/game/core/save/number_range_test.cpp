#include "support/saved_game.h"

using namespace game;

using NumberRangeTest = SavedGameTest;

TEST_F(NumberRangeTest, WhatADamagedSaveHoldsIsBroughtIntoRange) {
    KeyValueStore& store = KeyValueStore::Shared();
    const int lastFlow = static_cast<int>(EnumNames<LevelFlowType>().back().first);
    const struct {
        const char* key;
        int saved, expected;
    } cases[] = {{"G_Current_Pack", 2147483647, 100000},
                 {"G_Current_Level", -3, 0},
                 {"G_level_flow_type", 77, lastFlow},
                 {"icebase_passed_level_count", -3, 0},
                 // Otherwise two billion rewards would be handed over, one by one.
                 {"icebase_claimed_reward_count", -2147483647, 0}};
    for (const auto& [key, saved, expected] : cases) store.Set(key, saved);
    Destroy(GameStateManager::instance->Object());
    world.Tick();
    world.Persistent().Create("saved state").AddComponent<GameStateManager>();
    for (const auto& [key, saved, expected] : cases) EXPECT_EQ(store.Get(key, -1), expected) << key;
}
