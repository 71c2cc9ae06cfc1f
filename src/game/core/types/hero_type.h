#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game {

// A hero's name is his saved id, everywhere: in stored keys, in data files, in analytics.
enum class HeroType {
    outfit_none = -1,
    outfit_default = 0,
    outfit_agirl,
    outfit_shadow,
    outfit_sleekhand,
    outfit_trigoggle,
    outfit_duskcape,
    outfit_trooper,
    outfit_imposter,
    outfit_blaze,
    outfit_snowy,
    outfit_crispy,
    outfit_hacker,
    outfit_blackgoo,
    outfit_zombie,
    outfit_yellowpip,
};

namespace HeroTypeExtensions {
// "outfit_agirl"; `outfit_none` is "outfit_none".
std::string GetId(HeroType hero);
std::optional<HeroType> FromId(std::string_view id);
// Every value, `outfit_none` first.
std::span<const HeroType> All();
}  // namespace HeroTypeExtensions

}  // namespace game
