#include "game/core/save/states_hero.h"

#include <ranges>

namespace game {
namespace {
// The key of a hero's record.
auto HeroKey(std::string before, std::string after = "") {
    return [=](HeroType hero) { return before + HeroTypeExtensions::GetId(hero) + after; };
}
}  // namespace

void HeroManagerState::Init() {
    const auto heroes = EnumNames<HeroType>() | std::views::keys;
    CompleteRecords<&UnlockedHeroData::Type, &UnlockedHeroData::IsUnlocked>(UnlockedHeroes, heroes,
                                                                            HeroKey("G_Outfit_"));
    CompleteRecords<&WeaponStoredData::Type, &WeaponStoredData::Count>(WeaponStored, heroes,
                                                                       HeroKey("G_WeaponUnlocked_"));
    CompleteRecords<&HeroLevelData::Type, &HeroLevelData::Count>(HeroLevels, heroes, HeroKey("", "_stars"));
}

bool HeroManagerState::IsUnlocked(HeroType hero) const {
    const UnlockedHeroData* record = FindRecord<&UnlockedHeroData::Type>(UnlockedHeroes, hero);
    return !record || record->IsUnlocked.Value();
}

}  // namespace game
