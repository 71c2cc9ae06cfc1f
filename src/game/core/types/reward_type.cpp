#include "game/core/types/reward_type.h"

#include <ranges>
#include <vector>

#include "engine/core/enum_names.h"

namespace game::RewardTypeExtensions {

std::string GetId(RewardType type, HeroType hero) {
    switch (type) {
        case RewardType::Money:
            return "kCoins";
        case RewardType::Tokens:
            return "kTokens";
        case RewardType::Shards:
            return "kShards_" + HeroTypeExtensions::GetId(hero);
        default:
            return engine::NameOf(type);
    }
}

std::span<const RewardType> All() {
    static const auto all = [] {
        const auto types = engine::EnumNames<RewardType>() | std::views::keys;
        return std::vector<RewardType>(types.begin(), types.end());
    }();
    return all;
}

}  // namespace game::RewardTypeExtensions
