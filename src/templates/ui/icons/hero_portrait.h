#pragma once
#include "game/base/game.h"
#include "game/core/types/hero_id.h"

namespace engine {
class Drawing;
}

namespace game {

// Draws a hero's head and shoulders. As a master he wears gold.
void DrawHero(Drawing& drawing, HeroType hero, bool master);
// Draws the icon for the shards of an event's hero: a splinter of crystal in his colours.
void DrawHeroShard(Drawing& drawing, HeroType hero);

}  // namespace game
