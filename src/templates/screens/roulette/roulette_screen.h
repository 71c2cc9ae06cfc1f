#pragma once

namespace engine {
struct Template;
}

namespace game {

struct SharedScreens;

void AddRewardRoulette(SharedScreens& screens);
// The card for a reward that contains a spin of the roulette.
const engine::Template& RouletteCard();

}  // namespace game
