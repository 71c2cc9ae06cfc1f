#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// Shakes, slow motion and the words for kills in quick succession.
void AddGameplayFeel(Scene& scene);

}  // namespace game
