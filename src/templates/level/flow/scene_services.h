#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

// What every scene with play in it has of its own: delayed calls and the calls of each tick end with it.
void AddSceneServices(Scene& scene);

// What is seen and heard when something is hit, picked up or pressed.
void AddEffectsAndSounds(Scene& scene);
void AddEmitter(SceneObject& object);  // plays one sound at a time

}  // namespace game
