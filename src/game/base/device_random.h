#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace game {

// The same number for the same text, on every machine and with every version.
uint32_t StableHash(std::string_view text);

// A seed for each device: its random orders differ from those of other devices, and stay the same from run to
// run.
class DeviceRandom {
public:
    // Made on the first call and kept in the store from then on.
    static int Seed();
    // For runs that must go the same way on every machine: new games take this seed. Without one they take
    // the device's again.
    static void UseForNewGames(std::optional<int> seed);
};

}  // namespace game
