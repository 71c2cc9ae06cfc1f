#pragma once
#include <cstdint>
#include <string_view>

namespace game {

// The same number for the same text, on every machine and with every version.
uint32_t StableHash(std::string_view text);

// Gives each device orders of its own that stay the same from run to run.
class DeviceRandom {
public:
    // Made on the first call and kept in the store from then on.
    static int Seed();
};

}  // namespace game
