#pragma once
#include "game/base/game.h"

namespace engine {
class Rigidbody;
class SceneObject;
}  // namespace engine

namespace game {

// The body of somebody who walks: he slides along walls, and stands upright whatever happens. Height and
// radius in metres, mass in kilograms.
Rigidbody& AddUprightBody(SceneObject& object, float radius, float height, float mass);

}  // namespace game
