#pragma once
#include "game/level_shop/shop_generators.h"

namespace engine {
class Scene;
}

namespace game {

// Adds the shop with which some levels begin: its screen, and the components that fill it.
void AddLevelShop(engine::Scene& scene);

inline constexpr int kSecondLap = 13;  // the contract from which on the levels repeat, with other shops

// What the shops of the game offer.
const ShopGenerators& LevelShops();

}  // namespace game
