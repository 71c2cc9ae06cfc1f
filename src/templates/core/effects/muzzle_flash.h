#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace game {

// Adds the flash of a shot, which points along the muzzle's forward axis. The shooter plays it.
Ref<ParticleSystem> AddMuzzleFlash(SceneObject& muzzle);

}  // namespace game
