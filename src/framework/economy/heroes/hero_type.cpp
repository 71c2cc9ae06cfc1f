#include "framework/economy/heroes/hero_type.h"

#include <array>

#include "engine/core/enum_names.h"

namespace game::HeroTypeExtensions {
namespace {
constexpr int kFirst = static_cast<int>(HeroType::outfit_none);
constexpr auto kAll = [] {
    std::array<HeroType, static_cast<int>(HeroType::outfit_yellowpip) - kFirst + 1> all{};
    for (size_t i = 0; i < all.size(); ++i) all[i] = static_cast<HeroType>(static_cast<int>(i) + kFirst);
    return all;
}();
}  // namespace

std::string GetId(HeroType hero) { return engine::NameOf(hero); }
std::optional<HeroType> FromId(std::string_view id) { return engine::EnumFrom<HeroType>(id); }
std::span<const HeroType> All() { return kAll; }

}  // namespace game::HeroTypeExtensions
