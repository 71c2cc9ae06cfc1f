#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// The camera that follows the hero: a root at his feet, an arm that leans and turns, a pivot at its end, and
// on that the camera.
void BuildFollowCamera(SceneObject& root);

}  // namespace game
