#include "game/economy/heroes/hero_so.h"

#include <algorithm>

#include "game/economy/heroes/hero_manager.h"

namespace game {

PlayerItem* HeroAbility::Item() const {
    return HeroItems::catalogue ? HeroItems::catalogue->GetItemById(item) : nullptr;
}

LocalizedString HeroAbility::HeroMenuDescription() const {
    const PlayerItem* given = heroMenuDescription.empty() ? Item() : nullptr;
    return given ? HeroItems::catalogue->GetDescription(*given)
                 : LocalizedString("loc_ability_" + item, heroMenuDescription);
}

bool HeroAbility::IsWeapon() const {
    const PlayerItem* given = Item();
    if (!given) throw Error("No item here!");
    return HeroItems::catalogue->IsWeapon(*given);
}

std::string HeroAbility::GetAbilityValueText() const {
    const PlayerItem* given = Item();
    return given ? HeroItems::catalogue->GetPerkValue(*given) : "";
}

bool HeroContainer::HasLockedSkins() const {
    return std::ranges::any_of(
        heroes, [](const HeroSO* hero) { return !HeroManager::instance->IsUnlocked(hero->heroType); });
}

}  // namespace game
