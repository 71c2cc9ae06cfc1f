#pragma once
#include "engine/render/mesh.h"
#include "game/base/game.h"
#include "game/core/types/hero_type.h"

namespace game {

// What only one hero wears or is, by which he is known from above. Measured like the ordinary head and chest:
// from the joint below each, the face looking along +Z.
Mesh HeadExtras(HeroType hero);
Mesh ChestExtras(HeroType hero);

}  // namespace game
