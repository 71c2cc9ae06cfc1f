#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/economy/heroes/hero_so.h"

namespace game {

class Reward;

// The roster: which heroes there are, and what the player reached with each. It holds no progress of its own;
// everything stands in the saved state.
//
// A hero's level is the number of his stars. They fill two pages; the last star of the second brings his
// master look and ends his upgrades.
class HeroManager final : public SingletonMono<HeroManager> {
public:
    Event<HeroType, HeroType> EventHeroChanged;             // old hero, new hero; saved already
    Event<HeroType> EventHeroUpgrading;                     // before anything is paid
    Event<HeroType> EventHeroUpgraded;                      // paid, and a star richer
    Event<HeroType, const std::string&> EventHeroUnlocked;  // with the reason

    // --- who there is
    const std::vector<const HeroSO*>& GetPlayableHeroes() const;
    std::vector<HeroType> GetAllPlayableHeroTypes() const;
    const HeroSO* GetHeroFromType(HeroType hero) const;  // null when he is not in the pool
    static const HeroSO& GetDefinition(HeroType hero);   // an error when he is not in the pool

    // --- where he stands
    static HeroType GetSelected();
    static int StarsToNewPage(HeroType hero);
    static int StarsToMaster(HeroType hero);
    bool IsUnlocked(HeroType hero) const;
    int GetLevel(HeroType hero) const;
    bool IsMaster(HeroType hero) const { return GetLevel(hero) >= StarsToMaster(hero); }
    // The price of the next star, in the hero's own currency; 0 when there is none.
    int GetUpgradeCost(HeroType hero) const { return GetUpgradeCost(hero, GetLevel(hero)); }
    int GetUpgradeCost(HeroType hero, int level) const;
    int GetUpgradeFunds(HeroType hero) const;  // what the player has of that currency
    bool NeedTokens() const;                   // somebody, won or not, has stars to buy with them
    struct StarsRemainder {
        bool isPage2;
        int remainder;  // stars on that page
    };
    StarsRemainder GetStarsRemainder(HeroType hero) const;
    std::string GetSkinName(HeroType hero) const;  // "normal_agirl", "master_agirl"
    float GetHealthUnscaled(HeroType hero) const;  // as the menus show it
    float GetHealth(HeroType hero) const { return GetHealthUnscaled(hero) / 10; }

    // --- what his stars give
    const HeroAbility* GetAbility(HeroType hero, int star) const;  // null when that star gives nothing
    std::vector<const HeroAbility*> GetUnlockedAbilitiesUpToStar(HeroType hero, int star) const;
    std::vector<const HeroAbility*> GetPage1Abilities(HeroType hero) const;
    std::vector<PlayerItem*> GetAutoGivenItems(HeroType hero) const;
    std::vector<PlayerItem*> GetShopGivenItems(HeroType hero) const;

    // The one of his shop-given items that the player keeps between runs.
    void StoreItem(HeroType hero, const PlayerItem* item, bool upgraded);
    PlayerItem* GetStoredItem(HeroType hero) const;  // null when there is none
    bool IsStoredItemUpgraded(HeroType hero) const;
    void ClearWeaponUnlocked(HeroType hero);

    // --- what the player does
    void Select(HeroType hero);
    void Unlock(HeroType hero, const std::string& source);
    void UnlockHero(const Reward& reward);  // the first hero in it
    // Buys the next star. False, and nothing is taken, when there is none. Whether the player can pay is for
    // the caller to see.
    bool Upgrade(HeroType hero);
    void IncreaseLevel(HeroType hero);

private:
    std::vector<PlayerItem*> GetItems(HeroType hero, bool autoGiven) const;
};

}  // namespace game
