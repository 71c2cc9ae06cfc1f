#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/core/text/localized_string.h"
#include "game/core/types/hero_id.h"

namespace game {

class PlayerItem;

// The run items that the stars of heroes grant, by id. The catalogue of items answers here once it is there;
// until then no star grants anything.
class HeroItems {
public:
    virtual ~HeroItems() = default;
    virtual PlayerItem* GetItemById(const std::string& id) const = 0;  // null when there is none
    virtual bool IsWeapon(const PlayerItem& item) const = 0;
    virtual std::string GetPerkValue(const PlayerItem& item) const = 0;  // empty for what is no perk
    virtual LocalizedString GetDescription(const PlayerItem&) const { return {}; }

    static inline const HeroItems* catalogue = nullptr;
};

// What a star gives its hero.
struct HeroAbility {
    bool autoGiven = false;  // in the inventory from the start of a run; else offered in the levels' shops
    std::string item;        // id
    std::string heroMenuWidgetIcon;
    std::string heroMenuDescription;  // English; its message key is made of the item's id. Empty: the item's

    PlayerItem* Item() const;  // null when the catalogue has none
    LocalizedString HeroMenuDescription() const;
    bool IsWeapon() const;  // an ability without an item is an error
    std::string GetAbilityValueText() const;
};

// A hero as the designers made him. What the player reached with him is asked of the HeroManager.
class HeroSO {
public:
    enum class RarityType { Normal = 0, Rare = 1, Legendary = 2, Mythical = 3 };
    struct StarAbility {
        int star = 0;  // from 1: the first upgrade earns star 1
        HeroAbility ability;
    };

    HeroType heroType = kNoHero;
    std::string heroName;  // English
    RarityType rarity = RarityType::Normal;
    std::vector<int> healthByUpgrades;  // by level, from 0 stars on; in play he has a tenth of it
    std::vector<StarAbility> starsToAbilities;
    bool availableByDefault = false;
    bool isComingSoon = false;      // listed, but without upgrades yet
    bool isOnboardingHero = false;  // his upgrades cost what the onboarding table says

    LocalizedString HeroName() const { return {"loc_" + HeroTypeExtensions::GetId(heroType), heroName}; }
    bool IsIncludedInDifficultyCalc() const { return !availableByDefault; }
};

// All heroes, in the order in which the menus list them; made by the heroes' templates.
std::deque<HeroSO> DesignedHeroes();

namespace HeroTypeExtensions {
// The hero's definition in the roster's pool; null, with an error in the log, before there is a roster.
const HeroSO* GetHeroSo(HeroType hero);
}  // namespace HeroTypeExtensions

// Heroes in the order in which they are listed.
class HeroContainer {
public:
    std::vector<const HeroSO*> heroes;

    bool HasLockedSkins() const;
};

}  // namespace game
