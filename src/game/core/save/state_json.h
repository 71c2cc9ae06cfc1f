#pragma once
#include <memory>
#include <string>

#include "game/core/save/game_state.h"

namespace game {

// The whole saved state as one text, for a copy that is kept elsewhere.
std::string WriteStateJson(GameState& state);

// A hash of what the player has won, bought and owns, by which his progress is noticed. Timers, reports, and
// the heroes that the game gives for missions are left out.
int ProgressSum(GameState& state);

// Reads the state that such a text holds. From then on CurrencyState::instance and the like are parts of it,
// but nothing of it is stored before GameStateManager::ApplyCloudGameState. A text that is no sound copy
// raises an error and changes nothing. `inForce` is the current state, whose members show what a copy may
// hold.
std::unique_ptr<GameState> ReadStateJson(const std::string& text, GameState& inForce);
// Raises the same errors, but leaves the current state in use.
void CheckStateJson(const std::string& text, GameState& inForce);

}  // namespace game
