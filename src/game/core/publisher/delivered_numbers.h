#pragma once

namespace engine {
struct JsonNode;
}

namespace game {

// Prices, gifts, times and counts that reach the game from outside are 0 or more: a price below 0 would pay
// the player, a gift below 0 would take from him. Raises an error that names the first that is not. Members
// with "Index" or "_start_" in their names may be -1, for none.
void ExpectNoneBelowZero(const engine::JsonNode& node);

}  // namespace game
