#pragma once
#include "game/base/game.h"
#include "game/core/types/hero_id.h"

namespace engine {
class Drawing;
}

namespace game {

// Draws a hero's head and shoulders. As a master he wears gold.
void DrawHero(Drawing& drawing, HeroType hero, bool master);
// A splinter of the crystal that he is put together from, in his colours.
void DrawHeroShard(Drawing& drawing, HeroType hero);

}  // namespace game
