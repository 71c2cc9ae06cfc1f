#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/character/skin_change.h"
#include "game/core/types/hero_id.h"

namespace game {

class PlayerWeapon;

// A look of a hero, and what goes with it.
struct HeroSkin {
    std::shared_ptr<const SkinChange> skin;
    PlayerWeapon* defaultWeapon = nullptr;              // held when the hero has no other weapon
    std::vector<PlayerWeapon*> excludeFromShopWeapons;  // shops in the levels never offer these to this hero

    // These two do the same: both only change the look.
    void SetWithoutWeapon(SkinHost& host) const { skin->ChangeSkinOf(host); }
    void SetWithWeapon(SkinHost& host) const { skin->ChangeSkinOf(host); }
};

// Every hero's two looks.
class HeroSkinDataPack {
public:
    struct HeroTypeSkinScheme {
        HeroType type;
        HeroSkin skin;
    };
    std::vector<HeroTypeSkinScheme> heroNonMasterSkins;
    std::vector<HeroTypeSkinScheme> heroMasterSkins;

    // A hero without the look asked for is an error.
    const HeroSkin& GetSkinFromType(HeroType hero, bool master) const;
    // The master look once the hero has the stars for it.
    const HeroSkin& GetSkinFromType(HeroType hero) const;
};
const HeroSkinDataPack& HeroSkins();  // made by the heroes' templates

}  // namespace game
