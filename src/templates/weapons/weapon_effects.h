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
extern const Template kGooBurst;              // has a radius of one unit
extern const Template kWaveFront;             // moves one unit in 0.4 seconds

// A stream of liquid from the object, which runs only while it is played, and the splash where it arrives.
ParticleSystem& AddSquirt(SceneObject& object, Color color);
ParticleSystem& AddSplash(SceneObject& object, Color color);

}  // namespace game
