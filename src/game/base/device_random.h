#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace game {

// The same number for the same text, on every machine and with every version.
uint32_t StableHash(std::string_view text);

// Gives each device orders of its own that stay the same from run to run.
class DeviceRandom {
public:
    // Made on the first call and kept in the store from then on.
    static int Seed();
    // For runs that shall go the same way on every machine: new games take this number, or again that of the
    // device when there is none.
    static void UseForNewGames(std::optional<int> seed);
};

}  // namespace game
