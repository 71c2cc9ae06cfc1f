#pragma once
#include <memory>
#include <string>

#include "game/core/save/game_state.h"

namespace game {

// The whole saved state as one text, for a copy that is kept elsewhere.
std::string WriteStateJson(GameState& state);

// A number that changes with what the player wins, buys and owns, but not with what the game does by itself.
int ProgressSum(GameState& state);

// The state that such a text holds. Its parts are the ones in force from then on, but nothing of it is stored
// before GameStateManager::ApplyCloudGameState. A text that is no whole copy raises an error and changes
// nothing. `inForce` tells what a copy consists of.
std::unique_ptr<GameState> ReadStateJson(const std::string& text, GameState& inForce);
// Raises the same errors, and leaves the state in force where it is.
void CheckStateJson(const std::string& text, GameState& inForce);

}  // namespace game
