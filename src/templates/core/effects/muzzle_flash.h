#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace game {

// Fire out of a barrel, along the muzzle's forward, for whoever shoots to play.
Ref<ParticleSystem> AddMuzzleFlash(SceneObject& muzzle);

}  // namespace game
