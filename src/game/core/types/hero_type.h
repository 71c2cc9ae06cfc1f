#pragma once
#include "game/core/types/hero_id.h"

namespace game {

// A hero's name is his id in stored keys, data files and analytics. Copies of the saved state hold his
// number, so a new hero goes to the end.
enum class HeroType : int {
    outfit_none = -1,
    outfit_default = 0,
    outfit_agirl,
    outfit_shadow,
    outfit_sleekhand,
    outfit_trigoggle,
    outfit_duskcape,
    outfit_trooper,
    outfit_imposter,
    outfit_blaze,
    outfit_snowy,
    outfit_crispy,
    outfit_hacker,
    outfit_blackgoo,
    outfit_zombie,
    outfit_yellowpip,
};

}  // namespace game
