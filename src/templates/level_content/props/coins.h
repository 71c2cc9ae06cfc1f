#pragma once

namespace engine {
struct Template;
}

namespace game {

class ThingCatalogue;

// A coin to pick up. kCoin lies until the hero comes near; kThrownCoin flies to him at once.
extern const engine::Template kCoin, kThrownCoin;

void AddCoins(ThingCatalogue& catalogue);  // lines and piles of coins

}  // namespace game
