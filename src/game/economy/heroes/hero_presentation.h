#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/economy/heroes/hero_so.h"

namespace engine {
struct Sprite;
}

namespace game {

struct HeroSkin;
class PlayerWeapon;

// How the new-hero screen presents a hero.
class HeroPresentation {
public:
    enum class SkinType { Normal = 0, Master = 1 };

    HeroType heroType = kNoHero;
    SkinType skinType = SkinType::Normal;
    PlayerWeapon* weapon = nullptr;
    PlayerWeapon* additionalWeapon = nullptr;
    float timeUntilAnimationFreeze = 0.6f;  // seconds; enough to leap and raise a fist

    std::string GetHeroName() const;
    HeroSO::RarityType GetHeroRarity() const;
    const HeroSkin& GetHeroSkin() const;
    std::shared_ptr<engine::Sprite> GetHeroIcon() const;
};

class HeroPresentationDataPack {
public:
    std::vector<HeroPresentation> heroPresentations;
    const HeroPresentation* GetHeroPresentation(HeroType hero) const;  // null when the hero has none
};

}  // namespace game
