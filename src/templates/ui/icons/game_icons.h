#pragma once

namespace game {

// Adds the game's own icons to the engine's: the heroes by their ids, also with "_master" and "_shard" behind
// them, "wheel" and "snowflake". Calling it again changes nothing.
void RegisterGameIcons();

}  // namespace game
