#include "framework/economy/rewards/reward_type.h"

#include <array>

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
    static constexpr auto kAll = [] {
        std::array<RewardType, static_cast<int>(RewardType::SurvivalExperience) + 1> all{};
        for (size_t i = 0; i < all.size(); ++i) all[i] = static_cast<RewardType>(i);
        return all;
    }();
    return kAll;
}

}  // namespace game::RewardTypeExtensions
