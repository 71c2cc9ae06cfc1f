#include "game/base/device_random.h"

#include <fstream>
#include <random>
#include <string>

#include "engine/store/key_value_store.h"

namespace game {
namespace {
constexpr std::string_view kDeviceSeed = "G_DeviceSeed";

std::optional<int> givenSeed;

// A computer without an identifier gets a random seed, which is saved like any other.
uint32_t NewSeed() {
    if (givenSeed) return static_cast<uint32_t>(*givenSeed);
    std::string identifier;
    std::getline(std::ifstream("/etc/machine-id"), identifier);
    return identifier.empty() ? std::random_device()() : StableHash(identifier);
}
}  // namespace

uint32_t StableHash(std::string_view text) {
    uint32_t hash = 2166136261;  // FNV-1a
    for (const char letter : text) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619;
    return hash;
}

int DeviceRandom::Seed() {
    engine::KeyValueStore& store = engine::KeyValueStore::Shared();
    if (!store.Has(kDeviceSeed)) store.Set(kDeviceSeed, static_cast<int32_t>(NewSeed()));
    return store.Get(kDeviceSeed, 0);
}
void DeviceRandom::UseForNewGames(std::optional<int> seed) { givenSeed = seed; }

}  // namespace game
