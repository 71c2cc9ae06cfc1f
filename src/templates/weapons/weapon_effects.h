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
extern const Template kWaveTrace;             // a front that runs on, one unit long at first

// A stream from the object, for as long as it is told to play, and where it arrives.
ParticleSystem& AddSquirt(SceneObject& object, Color color);
ParticleSystem& AddSplash(SceneObject& object, Color color);

}  // namespace game
