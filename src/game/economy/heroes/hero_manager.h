#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/economy/heroes/hero_so.h"

namespace game {

class Reward;

// The list of heroes: which there are, and what the player reached with each. It holds no progress of its
// own; everything stands in the saved state.
//
// A hero's level is the number of his stars. They fill two pages; the last star of the second brings his
// master look and ends his upgrades.
class HeroManager final : public SingletonMono<HeroManager> {
public:
    // The old and the new hero; GetSelected returns the new one already.
    Event<HeroType, HeroType> EventHeroChanged;
    Event<HeroType> EventHeroUpgrading;                     // raised before the star is paid for
    Event<HeroType> EventHeroUpgraded;                      // raised when the star is paid for and added
    Event<HeroType, const std::string&> EventHeroUnlocked;  // the hero, and how the player got him

    // --- which heroes there are
    const std::vector<const HeroSO*>& GetPlayableHeroes() const;
    std::vector<HeroType> GetAllPlayableHeroTypes() const;
    const HeroSO* GetHeroFromType(HeroType hero) const;  // null when the hero is not in the pool
    static const HeroSO& GetDefinition(HeroType hero);   // throws when the hero is not in the pool

    // --- the player's progress with a hero
    static HeroType GetSelected();
    static int StarsToNewPage(HeroType hero);
    static int StarsToMaster(HeroType hero);
    bool IsUnlocked(HeroType hero) const;
    int GetLevel(HeroType hero) const;
    bool IsMaster(HeroType hero) const { return GetLevel(hero) >= StarsToMaster(hero); }
    // The price of the next star, in the hero's own currency; 0 when there is none. For a locked hero of an
    // event it is the price of unlocking him.
    int GetUpgradeCost(HeroType hero) const { return GetUpgradeCost(hero, GetLevel(hero)); }
    int GetUpgradeCost(HeroType hero, int level) const;
    int GetUpgradeFunds(HeroType hero) const;  // how much of the hero's currency the player has
    bool NeedTokens() const;  // whether any hero, unlocked or not, has a star left that costs tokens
    struct StarsRemainder {
        bool isPage2;
        int remainder;  // stars on that page
    };
    StarsRemainder GetStarsRemainder(HeroType hero) const;
    std::string GetSkinName(HeroType hero) const;  // "normal_agirl", "master_agirl"
    float GetHealthUnscaled(HeroType hero) const;  // as the menus show it: ten times the health in play
    float GetHealth(HeroType hero) const { return GetHealthUnscaled(hero) / 10; }

    // --- what a hero's stars give
    const HeroAbility* GetAbility(HeroType hero, int star) const;  // null when that star gives nothing
    std::vector<const HeroAbility*> GetUnlockedAbilitiesUpToStar(HeroType hero, int star) const;
    std::vector<const HeroAbility*> GetPage1Abilities(HeroType hero) const;
    std::vector<PlayerItem*> GetAutoGivenItems(HeroType hero) const;
    std::vector<PlayerItem*> GetShopGivenItems(HeroType hero) const;

    // Saves which of the hero's shop-given items is kept for him while another hero plays.
    void StoreItem(HeroType hero, const PlayerItem* item, bool upgraded);
    PlayerItem* GetStoredItem(HeroType hero) const;  // null when there is none
    bool IsStoredItemUpgraded(HeroType hero) const;
    void ClearWeaponUnlocked(HeroType hero);

    // --- what the player does
    void Select(HeroType hero);
    void Unlock(HeroType hero, const std::string& source);
    void UnlockHero(const Reward& reward);  // unlocks the first hero in the reward
    // Buys the next star. When there is none, it takes nothing and returns false. The caller checks
    // beforehand that the player can pay.
    bool Upgrade(HeroType hero);
    void IncreaseLevel(HeroType hero);

private:
    std::vector<PlayerItem*> GetItems(HeroType hero, bool autoGiven) const;
};

}  // namespace game
