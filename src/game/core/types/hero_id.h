#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"

namespace game {

// Declares the heroes' type for code that only passes heroes on. Code that names a hero includes their list,
// hero_type.h, so that a new hero makes few files compile again.
enum class HeroType : int;
inline constexpr HeroType kNoHero{-1};
inline constexpr HeroType kFirstHero{0};  // every player has this hero from the start

namespace HeroTypeExtensions {
// "outfit_agirl"; the id of kNoHero is "outfit_none".
std::string GetId(HeroType hero);
std::optional<HeroType> FromId(std::string_view id);
// All values, kNoHero first.
std::span<const HeroType> All();
}  // namespace HeroTypeExtensions

}  // namespace game

namespace engine {
// Defined in hero_type.cpp, where the list of heroes is known.
template <>
const std::vector<std::pair<game::HeroType, std::string_view>>& EnumNames<game::HeroType>();
}  // namespace engine
