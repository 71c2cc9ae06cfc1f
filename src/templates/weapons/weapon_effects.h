#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

// Effects of the hero's weapons.
namespace game {

extern const Template kDustPuff, kDustRing;   // under the hero's feet, when he jumps off and when he lands
extern const Template kGooSplash, kGooTrail;  // of a hero who is made of goo
extern const Template kGooBurst;              // has a radius of one metre
extern const Template kWaveFront;             // reaches one metre in 0.4 seconds

// A short squirt of liquid along the object's forward axis, and the splash where it arrives. The caller plays
// both.
ParticleSystem& AddSquirt(SceneObject& object, Color color);
ParticleSystem& AddSplash(SceneObject& object, Color color);

}  // namespace game
