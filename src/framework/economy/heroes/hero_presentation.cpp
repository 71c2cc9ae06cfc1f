#include "framework/economy/heroes/hero_presentation.h"

#include <algorithm>

#include "framework/economy/economy_assets.h"
#include "framework/economy/heroes/hero_manager.h"

namespace game {

std::string HeroPresentation::GetHeroName() const { return HeroManager::GetDefinition(heroType).HeroName(); }
HeroSO::RarityType HeroPresentation::GetHeroRarity() const {
    return HeroManager::GetDefinition(heroType).rarity;
}
const HeroSkin& HeroPresentation::GetHeroSkin() const {
    return EconomyAssets::Shared().skinData.GetSkinFromType(heroType, skinType == SkinType::Master);
}

const HeroPresentation* HeroPresentationDataPack::GetHeroPresentation(HeroType hero) const {
    const auto found = std::ranges::find(heroPresentations, hero, &HeroPresentation::heroType);
    return found == heroPresentations.end() ? nullptr : &*found;
}

}  // namespace game
