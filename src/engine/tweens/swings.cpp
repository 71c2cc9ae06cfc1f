#include "engine/tweens/swings.h"

#include "engine/core/random.h"

namespace engine::detail {

int SwingCount(float seconds, int vibrato) {
    return std::max(1, static_cast<int>(static_cast<float>(vibrato) * seconds + 0.5f));
}

float PunchSwing(float part, int swings, float elasticity) {
    if (part >= 1) return 0;
    const float place = part * static_cast<float>(swings);
    const int swing = static_cast<int>(place);
    const float strength = 1 - static_cast<float>(swing) / static_cast<float>(swings);
    const float side = swing % 2 == 0 ? 1 : -elasticity;
    return side * strength * std::sin((place - static_cast<float>(swing)) * kPi);
}

std::vector<Vec3> ShakeOffsets(int count, Vec3 strength, float randomness) {
    std::vector<Vec3> offsets(static_cast<size_t>(count) + 2, kZero);
    float angle = Random::Range(0.0f, 360.0f);
    for (int i = 1; i <= count; ++i) {
        const Vec3 direction(std::cos(Radians(angle)), std::sin(Radians(angle)), Random::Range(-1.0f, 1.0f));
        const float left = 1 - static_cast<float>(i - 1) / static_cast<float>(count);
        offsets[static_cast<size_t>(i)] = direction * strength * left;
        angle += 180 + Random::Range(-randomness, randomness);
    }
    return offsets;
}

Vec3 ShakeOffset(const std::vector<Vec3>& offsets, float part) {
    const float place = Clamp01(part) * static_cast<float>(offsets.size() - 1);
    const size_t from = std::min(static_cast<size_t>(place), offsets.size() - 2);
    const float between = Eased(Ease::InOutSine, place - static_cast<float>(from));
    return offsets[from] + (offsets[from + 1] - offsets[from]) * between;
}

}  // namespace engine::detail
