#pragma once
#include <cstdint>

#include "engine/math/math.h"

namespace engine {

// A generator whose sequence depends on its seed alone, on every machine and with every compiler.
class RandomSource {
public:
    explicit RandomSource(uint64_t seed = 1) { Seed(seed); }
    void Seed(uint64_t seed);
    uint32_t Next();
    float Value();                      // [0, 1], both ends included
    int Range(int from, int end);       // [from, end); `from` when the range is empty
    float Range(float from, float to);  // [from, to]
    bool Chance(float probability) { return Value() < probability || probability >= 1; }

private:
    uint64_t state_ = 0;
};

// The source that the whole game shares.
class Random {
public:
    static RandomSource& Shared();
    static void Seed(uint64_t seed) { Shared().Seed(seed); }
    static float Value() { return Shared().Value(); }
    static int Range(int from, int end) { return Shared().Range(from, end); }
    static float Range(float from, float to) { return Shared().Range(from, to); }
    static bool Chance(float probability) { return Shared().Chance(probability); }
    static Vec3 InsideUnitSphere();
    static Vec3 OnUnitSphere();
    static Vec2 InsideUnitCircle();
};

}  // namespace engine
