#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/core/text/localized_string.h"
#include "game/core/types/hero_id.h"

namespace game {

class PlayerItem;

// Finds the items that heroes' stars grant, by id. The item catalogue implements it. Until PlayerInventory
// has set `catalogue`, no star grants anything.
class HeroItems {
public:
    virtual ~HeroItems() = default;
    virtual PlayerItem* GetItemById(const std::string& id) const = 0;  // null when there is none
    virtual bool IsWeapon(const PlayerItem& item) const = 0;
    virtual std::string GetPerkValue(const PlayerItem& item) const = 0;  // empty for an item that is no perk
    virtual LocalizedString GetDescription(const PlayerItem&) const { return {}; }

    static inline const HeroItems* catalogue = nullptr;
};

// What a star gives its hero.
struct HeroAbility {
    // True: in the inventory from the start of a run; false: offered in the levels' shops.
    bool autoGiven = false;
    std::string item;  // the item's id
    std::string heroMenuWidgetIcon;
    // English; its message key is made of the item's id. When empty, the item's own description is shown.
    std::string heroMenuDescription;

    PlayerItem* Item() const;  // null when the catalogue has none
    LocalizedString HeroMenuDescription() const;
    bool IsWeapon() const;  // throws when the ability has no item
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
    std::vector<int> healthByUpgrades;  // by level, from 0 stars on; in play the hero has a tenth of it
    std::vector<StarAbility> starsToAbilities;
    bool availableByDefault = false;
    bool isComingSoon = false;  // listed, but without upgrades yet
    // The costs of this hero's stars are UpgradeCostsSO::Data::onboardingCosts.
    bool isOnboardingHero = false;

    LocalizedString HeroName() const { return {"loc_" + HeroTypeExtensions::GetId(heroType), heroName}; }
    bool IsIncludedInDifficultyCalc() const { return !availableByDefault; }
};

// All heroes, made by the heroes' templates. The hero menu sorts them by whether they are unlocked and by
// rarity, and otherwise keeps this order.
std::deque<HeroSO> DesignedHeroes();

namespace HeroTypeExtensions {
// The hero's definition in HeroManager's pool; null when he isn't there. Before there is a HeroManager, it
// returns null, too, and logs an error.
const HeroSO* GetHeroSo(HeroType hero);
}  // namespace HeroTypeExtensions

// A list of heroes, such as all of them, or those of the events.
class HeroContainer {
public:
    std::vector<const HeroSO*> heroes;

    bool HasLockedSkins() const;
};

}  // namespace game
