#include "framework/economy/heroes/hero_type.h"

#include <algorithm>
#include <array>

#include "engine/core/error.h"

namespace game::HeroTypeExtensions {
namespace {
constexpr std::array kIds = {
    "outfit_none",      "outfit_default",   "outfit_agirl",    "outfit_shadow",
    "outfit_sleekhand", "outfit_trigoggle", "outfit_duskcape", "outfit_trooper",
    "outfit_imposter",  "outfit_blaze",     "outfit_snowy",    "outfit_crispy",
    "outfit_hacker",    "outfit_blackgoo",  "outfit_zombie",   "outfit_yellowpip",
};
constexpr int kFirst = static_cast<int>(HeroType::outfit_none);
constexpr auto kAll = [] {
    std::array<HeroType, kIds.size()> all{};
    for (size_t i = 0; i < all.size(); ++i) all[i] = static_cast<HeroType>(static_cast<int>(i) + kFirst);
    return all;
}();
static_assert(kAll.back() == HeroType::outfit_yellowpip);
}  // namespace

std::string GetId(HeroType hero) {
    const size_t index = static_cast<size_t>(static_cast<int>(hero) - kFirst);
    if (index >= kIds.size()) throw engine::OutOfRangeError("hero");
    return kIds[index];
}

std::optional<HeroType> FromId(std::string_view id) {
    const auto found = std::ranges::find(kIds, id);
    if (found == kIds.end()) return std::nullopt;
    return kAll[static_cast<size_t>(found - kIds.begin())];
}

std::span<const HeroType> All() { return kAll; }

}  // namespace game::HeroTypeExtensions
