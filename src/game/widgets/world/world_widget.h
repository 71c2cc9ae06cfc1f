#pragma once
#include "game/base/game.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace game {

// The camera through which the player sees the level; null when there is none.
Camera* GameCamera();
// Puts a widget of an overlay canvas where the point of the world is seen.
void PlaceOver(SceneObject& widget, Vec3 worldPoint);
// As PlaceOver, but keeps the whole widget on the screen as long as the point itself is seen.
void PlaceInView(SceneObject& widget, Vec3 worldPoint);
// Pops a widget up like a spring.
void SpringUp(SceneObject& widget);

}  // namespace game
