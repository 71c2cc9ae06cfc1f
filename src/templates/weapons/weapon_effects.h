#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

// What is seen around the hero's weapons.
namespace game {

extern const Template kDustPuff, kDustRing;   // he jumps off, he lands
extern const Template kGooSplash, kGooTrail;  // of a body that flows
extern const Template kGooBurst;              // reaches one unit
extern const Template kWaveFront;             // runs one unit far in 0.4 seconds

// A stream from the object, for as long as it is told to play, and where it arrives.
ParticleSystem& AddSquirt(SceneObject& object, Color color);
ParticleSystem& AddSplash(SceneObject& object, Color color);

}  // namespace game
