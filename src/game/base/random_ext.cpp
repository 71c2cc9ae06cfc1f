#include "game/base/random_ext.h"

#include <numeric>

#include "game/base/math_ext.h"

namespace game {

int GetIntMultiplied(int number, float multiplier) {
    const float product = static_cast<float>(number) * multiplier;
    return Whole(product) + (Random::Value() < Fraction(product) ? 1 : 0);
}

Vec3 RandomVector3(Vec3 min, Vec3 max) {
    const float x = Random::Range(min.x, max.x);
    const float y = Random::Range(min.y, max.y);
    return {x, y, Random::Range(min.z, max.z)};
}

int GetRandom(std::span<const float> weights) {
    if (weights.empty()) return -1;
    float left = std::accumulate(weights.begin(), weights.end(), 0.0f) * Random::Value();
    for (size_t i = 0; i < weights.size(); ++i) {
        if (left < weights[i]) return static_cast<int>(i);
        left -= weights[i];
    }
    // The random number was the very end of the range: that belongs to the last index that has a weight.
    for (size_t i = weights.size(); i-- > 0;)
        if (weights[i] > 0) return static_cast<int>(i);
    return 0;
}

}  // namespace game
