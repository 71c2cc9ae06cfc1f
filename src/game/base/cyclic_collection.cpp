#include "game/base/cyclic_collection.h"

#include <numeric>

#include "game/base/device_random.h"
#include "game/base/random_ext.h"

namespace game {
namespace {
std::vector<int> OrderOfLap(int lap, int count, const std::string& seedName) {
    std::vector<int> order(static_cast<size_t>(count));
    std::iota(order.begin(), order.end(), 0);
    if (lap > 0) {
        const uint32_t own = StableHash(seedName) ^ static_cast<uint32_t>(DeviceRandom::Seed());
        Shuffle(order, static_cast<int>(static_cast<uint32_t>(lap) + own));
    }
    return order;
}
}  // namespace

int GetCycledIndex(int place, int count, const std::string& seedName, bool checkForRepeat) {
    if (count == 0) throw Error("Attempt to access a collection with zero items in it.");
    if (place < 0) throw OutOfRangeError("index");
    const int lap = place / count;
    if (lap == 0) return place;
    std::vector<int> order = OrderOfLap(lap, count, seedName);
    if (checkForRepeat && count > 2 && order.front() == OrderOfLap(lap - 1, count, seedName).back())
        std::swap(order[0], order[1]);
    return order[static_cast<size_t>(place % count)];
}

}  // namespace game
