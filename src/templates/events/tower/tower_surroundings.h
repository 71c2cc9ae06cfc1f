#pragma once

namespace engine {
struct Template;
}

namespace game {

// The city by night, deep below the floors of the tower event.
const engine::Template& TowerSurroundings();

}  // namespace game
