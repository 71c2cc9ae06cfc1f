#pragma once
#include "game/base/game.h"

namespace game {

// Numbers for scenery: they look random, but are the same in every run.
class Scatter {
public:
    explicit Scatter(uint32_t seed) : state_(seed * 2654435761u + 17) {}
    float Next(float from, float to) {
        state_ = state_ * 1664525u + 1013904223u;
        return Lerp(from, to, static_cast<float>(state_ >> 8) / 16777216.0f);
    }

private:
    uint32_t state_;
};

}  // namespace game
