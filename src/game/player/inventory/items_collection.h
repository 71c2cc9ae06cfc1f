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

// Every item there is, and the draws with which shops are filled. An entry without a chance is never drawn,
// but those who have it keep it.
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
    PlayerWeaponUpgrade* GetWeaponUpgrade(const PlayerWeapon* forWeapon) const;  // its first

    // --- lists, in the order of the catalogue; a weapon is followed by its upgrades
    Items GetAllItems(bool withZeroChances) const;
    std::vector<PlayerWeapon*> GetAllWeapons(bool withZeroChances) const;
    std::vector<PlayerPerk*> GetAllPerks(bool withZeroChances) const;
    Items GetAllAvailableItems() const;  // those with a chance that are unlocked
    float GetMinHealthGain() const;      // 10000 when there is none
    float GetMinArmorGain() const;
    bool CanGetTokens() const;  // the player has the money for some

    // --- draws; null when nothing is left. `shopItems` are those drawn before for the same shop.
    PlayerItem* GetRandomItemOfType(const Items& exclude, ItemGeneralType generalType, Rarity rarity) const;
    // Green: one of the selected hero's own.
    PlayerWeapon* GetRandomWeapon(const Items& shopItems, Rarity rarity) const;
    PlayerPerk* GetRandomPerk(const Items& shopItems, Rarity rarity) const;
    PlayerHealthItem* GetRandomHealthItem() const;
    PlayerArmorItem* GetRandomArmorItem(const Items& shopItems = {}) const;
    PlayerTokenItem* GetRandomTokenItems() const;
    PlayerSurvivalPerk* GetRandomSurvivalPerk(const Items& exclude) const;
    PlayerWeapon* TryGetHeroSpecificItem(const Items& shopItems, Rarity targetRarity) const;

    // --- for the roster
    bool IsWeapon(const PlayerItem& item) const override;
    std::string GetPerkValue(const PlayerItem& item) const override;
    LocalizedString GetDescription(const PlayerItem& item) const override;
};
const ItemsCollection2& ItemsCatalogue();  // made by the items' templates

}  // namespace game
