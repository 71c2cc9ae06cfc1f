#include "framework/economy/rewards/reward_type.h"

#include <algorithm>
#include <array>

#include "engine/core/error.h"

namespace game::RewardTypeExtensions {
namespace {
constexpr std::array kNames = {"Money", "Tokens", "Hero", "Stars",    "Shards",
                               "Tags",  "Gems",   "Keys", "Roulette", "SurvivalExperience"};
constexpr auto kAll = [] {
    std::array<RewardType, kNames.size()> all{};
    for (size_t i = 0; i < all.size(); ++i) all[i] = static_cast<RewardType>(i);
    return all;
}();
static_assert(kAll.back() == RewardType::SurvivalExperience);
}  // namespace

std::string GetId(RewardType type, HeroType hero) {
    switch (type) {
        case RewardType::Money:
            return "kCoins";
        case RewardType::Tokens:
            return "kTokens";
        case RewardType::Shards:
            return "kShards_" + HeroTypeExtensions::GetId(hero);
        default:
            return GetName(type);
    }
}

std::string GetName(RewardType type) {
    const size_t index = static_cast<size_t>(type);
    if (index >= kNames.size()) throw engine::OutOfRangeError("type");
    return kNames[index];
}

std::optional<RewardType> FromName(std::string_view name) {
    const auto found = std::ranges::find(kNames, name);
    if (found == kNames.end()) return std::nullopt;
    return kAll[static_cast<size_t>(found - kNames.begin())];
}

std::span<const RewardType> All() { return kAll; }

}  // namespace game::RewardTypeExtensions
