#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
class SceneObject;
}  // namespace engine

namespace game {

// Adds the timers and the per-tick calls, which every scene with play in it has for itself, so that they end
// with the scene.
void AddSceneServices(Scene& scene);

// Adds the pool of particle effects, the listener, and the emitters that play the level's sounds.
void AddEffectsAndSounds(Scene& scene);
void AddEmitter(SceneObject& object);  // plays one sound at a time

}  // namespace game
