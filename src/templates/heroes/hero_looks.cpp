#include "templates/heroes/hero_looks.h"

#include <map>

#include "framework/player/character/skin_change.h"
#include "templates/figures/people.h"

namespace game {

std::shared_ptr<const FigureLook> LookOf(HeroType, bool) { return HeroLook(); }

const HeroSkinDataPack& HeroSkins() {
    static const HeroSkinDataPack pack = [] {
        HeroSkinDataPack all;
        for (const HeroType hero : HeroTypeExtensions::All()) {
            if (hero == HeroType::outfit_none) continue;
            all.heroNonMasterSkins.push_back({hero, {std::make_shared<FullSkinChange>(LookOf(hero))}});
            all.heroMasterSkins.push_back({hero, {std::make_shared<FullSkinChange>(LookOf(hero, true))}});
        }
        return all;
    }();
    return pack;
}

}  // namespace game
