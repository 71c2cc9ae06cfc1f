#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// An explosion with a radius of one metre. For another radius, scale its object.
extern const Template kExplosionEffect;

// The same explosion in other colours: the light in its middle, the fire and the smoke.
struct BlastColors {
    Color core, fire, smoke;
};
void BuildExplosion(SceneObject& object, const BlastColors& colors);

}  // namespace game
