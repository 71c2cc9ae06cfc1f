#include "engine/core/random.h"

namespace engine {

void RandomSource::Seed(uint64_t seed) {
    state_ = seed + 0x9E3779B97F4A7C15ull;
    Next();
}

uint32_t RandomSource::Next() {  // splitmix64, upper half
    uint64_t z = state_ += 0x9E3779B97F4A7C15ull;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
    return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

float RandomSource::Value() { return static_cast<float>(Next() >> 8) / static_cast<float>((1 << 24) - 1); }

int RandomSource::Range(int from, int end) {
    if (end <= from) return from;
    const uint64_t span = static_cast<uint64_t>(static_cast<int64_t>(end) - from);
    return static_cast<int>(from + static_cast<int64_t>((span * Next()) >> 32));
}

float RandomSource::Range(float from, float to) { return from + (to - from) * Value(); }

RandomSource& Random::Shared() {
    static RandomSource source;
    return source;
}

Vec3 Random::InsideUnitSphere() {
    for (;;) {
        const Vec3 p{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (glm::dot(p, p) <= 1) return p;
    }
}

Vec3 Random::OnUnitSphere() {
    for (;;) {
        const Vec3 p = Normalized(InsideUnitSphere());
        if (p != kZero) return p;
    }
}

Vec2 Random::InsideUnitCircle() {
    for (;;) {
        const Vec2 p{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (glm::dot(p, p) <= 1) return p;
    }
}

}  // namespace engine
