#include "game/core/types/hero_type.h"

#include <ranges>
#include <vector>

#include "engine/core/enum_names.h"

namespace game::HeroTypeExtensions {

std::string GetId(HeroType hero) { return engine::NameOf(hero); }
std::optional<HeroType> FromId(std::string_view id) { return engine::EnumFrom<HeroType>(id); }
std::span<const HeroType> All() {
    static const auto all = [] {
        const auto heroes = engine::EnumNames<HeroType>() | std::views::keys;
        return std::vector<HeroType>(heroes.begin(), heroes.end());
    }();
    return all;
}

}  // namespace game::HeroTypeExtensions
