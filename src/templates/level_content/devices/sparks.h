#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
class SceneObject;
struct Template;
}  // namespace engine

namespace game {

// The effect of an electric shock on a character. ShowElectrocution() creates it 4 metres above his feet.
extern const Template kElectrocution;

// Blue sparks on a square of the floor; they wait until they are played.
ParticleSystem& AddFloorSparks(SceneObject& parent, const char* name, float size, float rate, int burst);

}  // namespace game
