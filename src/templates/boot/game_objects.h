#pragma once
#include "game/base/game.h"

namespace engine {
class Scene;
}

namespace game {

// The managers that outlive the scenes, on one object. Made again, it gives way to the one that is there.
void AddPersistentObject(Scene& scene);

// The shared scene beside a level.
void BuildCoreScene(Scene& scene);

}  // namespace game
