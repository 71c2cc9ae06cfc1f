#pragma once
#include "engine/store/key_value_store.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/game_state_manager.h"
#include "support/built_in_settings.h"
#include "support/world_test.h"

// A world with the saved state of a player who starts the game for the first time. Nothing reaches the disk.
class SavedGameTest : public WorldTest {
protected:
    SavedGameTest() {
        game::UseBuiltInSettings();
        game::Gameplay::mode = game::GameModeType::Default;  // not that of the level played last
        game::Gameplay::enemyDamage = game::Gameplay::harm = 1;
        engine::KeyValueStore::Shared().Close();
        world.Persistent().Create("saved state").AddComponent<game::GameStateManager>();
    }
    ~SavedGameTest() override { engine::KeyValueStore::Shared().Close(); }

    game::GameState& State() { return game::GameStateManager::GameState(); }
};
