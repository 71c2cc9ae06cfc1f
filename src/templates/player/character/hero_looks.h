#pragma once
#include <memory>

#include "game/economy/heroes/hero_skin.h"

namespace game {

struct FigureLook;

// How a hero looks; as a master he wears gold. An error for no hero.
std::shared_ptr<const FigureLook> LookOf(HeroType hero, bool master = false);

// Both looks of every hero, with what goes with them.
const HeroSkinDataPack& HeroSkins();

}  // namespace game
