#include "game/economy/heroes/hero_presentation.h"

#include <algorithm>

#include "game/core/look/icons_data_pack.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"

namespace game {

std::string HeroPresentation::GetHeroName() const { return HeroManager::GetDefinition(heroType).HeroName(); }
HeroSO::RarityType HeroPresentation::GetHeroRarity() const {
    return HeroManager::GetDefinition(heroType).rarity;
}
const HeroSkin& HeroPresentation::GetHeroSkin() const {
    return HeroSkins().GetSkinFromType(heroType, skinType == SkinType::Master);
}
std::shared_ptr<engine::Sprite> HeroPresentation::GetHeroIcon() const {
    return IconsDataPack::GetSkinIcon(heroType, skinType == SkinType::Master);
}

const HeroPresentation* HeroPresentationDataPack::GetHeroPresentation(HeroType hero) const {
    const auto found = std::ranges::find(heroPresentations, hero, &HeroPresentation::heroType);
    return found == heroPresentations.end() ? nullptr : &*found;
}

}  // namespace game
