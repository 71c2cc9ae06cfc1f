#pragma once

namespace engine {
class Scene;
}

namespace game {

class GameModeController;

// How the levels of the contracts can be played, with the intros that some of them have.
void AddGameModes(engine::Scene& scene, GameModeController& controller);

}  // namespace game
