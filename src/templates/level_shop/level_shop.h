#pragma once
#include "game/level_shop/shop_generators.h"

namespace engine {
class Scene;
}

namespace game {

// The shop with which some levels begin: its screen, and those who fill it.
void AddLevelShop(engine::Scene& scene);

inline constexpr int kSecondLap = 13;  // the contract with which the road begins anew, with other shops

// What the shops of the game offer.
const ShopGenerators& LevelShops();

}  // namespace game
