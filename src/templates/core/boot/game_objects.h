#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// The managers that outlive the scenes, on one object. Made again, it gives way to the one that is there.
void AddPersistentObject(Scene& scene);

// What every scene with play in it has of its own: delayed calls and the calls of each tick end with it.
void AddSceneServices(Scene& scene);

// What is seen and heard when something is hit, picked up or pressed.
void AddEffectsAndSounds(Scene& scene);

// The shared scene beside a level.
void BuildCoreScene(Scene& scene);

}  // namespace game
