#pragma once
#include <memory>

#include "game/core/types/hero_id.h"

namespace game {

struct FigureLook;

// How a hero looks; as a master he wears gold. Raises an error for kNoHero.
std::shared_ptr<const FigureLook> LookOf(HeroType hero, bool master = false);

}  // namespace game
