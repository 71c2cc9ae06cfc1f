#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class ShownHero;

// Adds a hero to the stage of a window that shows figures: on a round floor, facing the player.
ShownHero& AddShownHero(SceneObject& stage);

}  // namespace game
