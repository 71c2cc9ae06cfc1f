#pragma once

namespace engine {
class Scene;
}

namespace game {

class GameModeController;

// Adds the modes of game/level/flow, with their intros.
void AddGameModes(engine::Scene& scene, GameModeController& controller);

}  // namespace game
