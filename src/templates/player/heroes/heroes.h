#pragma once
#include <vector>

#include "templates/player/heroes/hero_kind.h"

namespace game {

const std::vector<HeroKind>& HeroKinds();
const HeroKind& KindOf(HeroType hero);  // raises an error for kNoHero

}  // namespace game
