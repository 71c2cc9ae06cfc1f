#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/core/types/item_general_type.h"
#include "game/economy/heroes/hero_so.h"
#include "game/player/inventory/player_perk.h"
#include "game/player/inventory/player_survival_perk.h"
#include "game/player/inventory/player_weapon.h"
#include "game/player/inventory/supplies.h"

namespace game {

// Every item of the game, and the random draws that fill the shops. An item with a chance of 0 is never
// drawn, but a player who has it keeps it.
class ItemsCollection2 final : public HeroItems {
public:
    using Items = std::vector<PlayerItem*>;
    using Rarity = PlayerItem::RarityType;

    template <typename T>
    struct PlayerItemWithChance {
        std::unique_ptr<T> item;
        float chanceWeight = 1;
    };
    struct PlayerWeaponWithChance : PlayerItemWithChance<PlayerWeapon> {
        std::vector<std::unique_ptr<PlayerWeaponUpgrade>> upgrades;
    };
    std::vector<PlayerWeaponWithChance> weapons;
    std::vector<PlayerItemWithChance<PlayerPerk>> perks;
    std::vector<PlayerItemWithChance<PlayerHealthItem>> healthItems;
    std::vector<PlayerItemWithChance<PlayerArmorItem>> armorItems;
    std::vector<PlayerItemWithChance<PlayerTokenItem>> tokenItems;
    std::vector<PlayerItemWithChance<PlayerSurvivalPerk>> survivalPerks;

    // --- by id; null when there is none
    PlayerItem* GetItemById(const std::string& id) const override;
    PlayerWeapon* GetWeaponById(const std::string& id) const;
    PlayerPerk* GetPerkById(const std::string& id) const;
    PlayerSurvivalPerk* GetSurvivalPerkById(const std::string& id) const;
    PlayerWeaponUpgrade* GetUpgradeById(const std::string& id) const;
    PlayerWeaponUpgrade* GetWeaponUpgrade(const PlayerWeapon* forWeapon) const;  // the weapon's first upgrade

    // --- lists, in the order of the catalogue; a weapon is followed by its upgrades
    Items GetAllItems(bool withZeroChances) const;
    std::vector<PlayerWeapon*> GetAllWeapons(bool withZeroChances) const;
    std::vector<PlayerPerk*> GetAllPerks(bool withZeroChances) const;
    Items GetAllAvailableItems() const;  // unlocked items that shops can draw
    float GetMinHealthGain() const;      // 10000 without health items
    float GetMinArmorGain() const;
    bool CanGetTokens() const;  // the player has enough money to be offered tokens

    // --- draws; null when nothing is left. `shopItems` are those drawn before for the same shop.
    PlayerItem* GetRandomItemOfType(const Items& exclude, ItemGeneralType generalType, Rarity rarity) const;
    // Green means a weapon that the selected hero's stars add to the shops, if one is left.
    PlayerWeapon* GetRandomWeapon(const Items& shopItems, Rarity rarity) const;
    PlayerPerk* GetRandomPerk(const Items& shopItems, Rarity rarity) const;
    PlayerHealthItem* GetRandomHealthItem() const;
    PlayerArmorItem* GetRandomArmorItem(const Items& shopItems = {}) const;
    PlayerTokenItem* GetRandomTokenItems() const;
    PlayerSurvivalPerk* GetRandomSurvivalPerk(const Items& exclude) const;
    PlayerWeapon* TryGetHeroSpecificItem(const Items& shopItems, Rarity targetRarity) const;

    // --- HeroItems: what the heroes' abilities ask about an item
    bool IsWeapon(const PlayerItem& item) const override;
    std::string GetPerkValue(const PlayerItem& item) const override;
    LocalizedString GetDescription(const PlayerItem& item) const override;
};
const ItemsCollection2& ItemsCatalogue();  // defined among the items' templates

}  // namespace game
