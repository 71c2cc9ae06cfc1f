#pragma once

namespace game {

// Adds the game's own icons to the engine's: the heroes by their ids, also with "_master" and "_shard" behind
// them, the faces of bosses and enemies, "any_hero", "wheel" and "snowflake". A second call does nothing.
void RegisterGameIcons();

}  // namespace game
