#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"

namespace game {

// A hero by his saved id, for whoever passes heroes on. Who names one includes their list, hero_type.h: so a
// new hero concerns few files.
enum class HeroType : int;
inline constexpr HeroType kNoHero{-1};
inline constexpr HeroType kFirstHero{0};  // whom everybody has from the start

namespace HeroTypeExtensions {
// "outfit_agirl"; that of nobody is "outfit_none".
std::string GetId(HeroType hero);
std::optional<HeroType> FromId(std::string_view id);
// Every value, that of nobody first.
std::span<const HeroType> All();
}  // namespace HeroTypeExtensions

}  // namespace game

namespace engine {
// Where the list is known.
template <>
const std::vector<std::pair<game::HeroType, std::string_view>>& EnumNames<game::HeroType>();
}  // namespace engine
