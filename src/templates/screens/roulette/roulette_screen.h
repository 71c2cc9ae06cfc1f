#pragma once

namespace engine {
struct Template;
}

namespace game {

struct SharedScreens;

void AddRewardRoulette(SharedScreens& screens);
// For a reward that holds a spin.
const engine::Template& RouletteCard();

}  // namespace game
