#include "game/spare/helpers/random_draws.h"

#include <algorithm>

namespace game {
namespace {
const IRandom* Pick(std::span<const IRandom* const> items, float draw) {
    if (items.empty()) return nullptr;
    float sum = 0;
    for (const IRandom* item : items) sum += item->ReturnChance();
    float left = sum * draw;
    // The last item with a chance above 0. It is picked when rounding lets the draw pass all items.
    const IRandom* last = items.front();
    for (const IRandom* item : items) {
        const float chance = item->ReturnChance();
        if (left < chance) return item;
        left -= chance;
        if (chance > 0) last = item;
    }
    return last;
}
}  // namespace

const IRandom* GetRandomItem(std::span<const IRandom* const> items, int* index) {
    const IRandom* picked = Pick(items, RandomNonInclusive());
    if (index) *index = picked ? static_cast<int>(std::ranges::find(items, picked) - items.begin()) : -1;
    return picked;
}
const IRandom* GetRandomItem(std::span<const IRandom* const> items, int seed) {
    return Pick(items, RandomSource(static_cast<uint32_t>(seed)).Value());
}

Vec2 rndVec() { return Normalized(Vec2(crnd(), crnd())); }

float RandomNonInclusive() {
    const float draw = Random::Value();
    return draw < 1 ? draw : Random::Value();
}

}  // namespace game
