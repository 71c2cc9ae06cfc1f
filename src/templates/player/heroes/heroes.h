#pragma once
#include <vector>

#include "templates/player/heroes/hero_kind.h"

namespace game {

const std::vector<HeroKind>& HeroKinds();
const HeroKind& KindOf(HeroType hero);  // an error for no hero

}  // namespace game
