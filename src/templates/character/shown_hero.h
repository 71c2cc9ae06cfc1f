#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class ShownHero;

// On the stage of a figure window, on a round floor, facing the player.
ShownHero& AddShownHero(SceneObject& stage);

}  // namespace game
