#include "game/economy/heroes/hero_skin.h"

#include <algorithm>

#include "game/economy/heroes/hero_manager.h"

namespace game {

const HeroSkin& HeroSkinDataPack::GetSkinFromType(HeroType hero, bool master) const {
    const std::vector<HeroTypeSkinScheme>& skins = master ? heroMasterSkins : heroNonMasterSkins;
    const auto found = std::ranges::find(skins, hero, &HeroTypeSkinScheme::type);
    if (found == skins.end())
        throw Error("No HeroSkin at hero type " + HeroTypeExtensions::GetId(hero) + "! master (" +
                    (master ? "True" : "False") + ")");
    return found->skin;
}

const HeroSkin& HeroSkinDataPack::GetSkinFromType(HeroType hero) const {
    return GetSkinFromType(hero, HeroManager::instance->IsMaster(hero));
}

}  // namespace game
