#include "framework/economy/heroes/hero_presentation.h"

#include <algorithm>

#include "framework/economy/economy_assets.h"

namespace game {
namespace {
const HeroSO& DefinitionOf(HeroType hero) {
    const HeroSO* definition = HeroTypeExtensions::GetHeroSo(hero);
    if (!definition) throw Error("No playable hero is called " + HeroTypeExtensions::GetId(hero));
    return *definition;
}
}  // namespace

std::string HeroPresentation::GetHeroName() const { return DefinitionOf(heroType).HeroName(); }
HeroSO::RarityType HeroPresentation::GetHeroRarity() const { return DefinitionOf(heroType).rarity; }
const HeroSkin& HeroPresentation::GetHeroSkin() const {
    return EconomyAssets::Shared().skinData.GetSkinFromType(heroType, skinType == SkinType::Master);
}

const HeroPresentation* HeroPresentationDataPack::GetHeroPresentation(HeroType hero) const {
    const auto found = std::ranges::find(heroPresentations, hero, &HeroPresentation::heroType);
    return found == heroPresentations.end() ? nullptr : &*found;
}

}  // namespace game
