#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// A blast that reaches one unit. Scale its object to the radius of another.
extern const Template kExplosionEffect;

// The same in other colours: the light in its middle, what burns, and the smoke.
struct BlastColors {
    Color core, fire, smoke;
};
void BuildExplosion(SceneObject& object, const BlastColors& colors);

}  // namespace game
