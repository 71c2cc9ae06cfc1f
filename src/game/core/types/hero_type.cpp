#include "game/core/types/hero_type.h"

#include <ranges>
#include <vector>

#include "engine/core/enum_names.h"

namespace engine {
template <>
const std::vector<std::pair<game::HeroType, std::string_view>>& EnumNames<game::HeroType>() {
    static const auto names = detail::CollectEnumNames<game::HeroType>();
    return names;
}
}  // namespace engine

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
