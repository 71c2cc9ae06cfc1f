#pragma once

namespace engine {
struct Template;
}

namespace game {

class ThingCatalogue;

// One coin to pick up. It lies until the hero comes near; thrown, it flies to him.
extern const engine::Template kCoin, kThrownCoin;

void AddCoins(ThingCatalogue& catalogue);  // lines of them

}  // namespace game
