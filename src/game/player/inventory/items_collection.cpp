#include "game/player/inventory/items_collection.h"

#include <algorithm>

#include "game/base/collection_ext.h"
#include "game/base/log.h"
#include "game/base/random_ext.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
using Items = ItemsCollection2::Items;
using Rarity = PlayerItem::RarityType;

template <typename List>
auto FindById(const List& list, const std::string& id) -> decltype(list.front().item.get()) {
    for (const auto& entry : list)
        if (entry.item->id == id) return entry.item.get();
    return nullptr;
}

template <typename T, typename List>
void Append(std::vector<T*>& items, const List& list, bool withZeroChances) {
    for (const auto& entry : list)
        if (withZeroChances || entry.chanceWeight > 0) items.push_back(entry.item.get());
}

// Returns the items of the wanted rarity. If there are none, those of the next lower rarity that has some,
// and failing that, of the next higher.
template <typename T>
std::vector<T*> ItemsForTargetRarityOrWorse(const std::vector<T*>& items, Rarity targetRarity) {
    const auto ofRarity = [&](int rarity) {
        std::vector<T*> found;
        for (T* item : items)
            if (static_cast<int>(item->Rarity()) == rarity) found.push_back(item);
        return found;
    };
    const int target = static_cast<int>(targetRarity);
    for (int rarity = target; rarity >= static_cast<int>(Rarity::Green); --rarity)
        if (std::vector<T*> found = ofRarity(rarity); !found.empty()) return found;
    for (int rarity = target + 1; rarity <= static_cast<int>(Rarity::Legendary); ++rarity)
        if (std::vector<T*> found = ofRarity(rarity); !found.empty()) return found;
    return {};
}

template <typename T>
T* DrawFrom(const std::vector<T*>& items) {
    return items.empty() ? nullptr : ReturnRandom(items);
}

template <typename List>
auto GetRandomItem(const List& chances, const Items& exclude, Rarity targetRarity) {
    std::vector<decltype(chances.front().item.get())> candidates;
    for (const auto& entry : chances)
        if (entry.chanceWeight > 0 && entry.item->IsUnlocked() && !Contains(exclude, entry.item.get()))
            candidates.push_back(entry.item.get());
    return DrawFrom(ItemsForTargetRarityOrWorse(candidates, targetRarity));
}

template <typename T>
T* Reported(T* item) {
    if (!item) DLog::Error("Something gone wrong!!!");
    return item;
}

int Money() { return CurrencyManager::instance->GetCurrency(RewardType::Money); }

}  // namespace

// --- by id

PlayerItem* ItemsCollection2::GetItemById(const std::string& id) const {
    if (id.empty()) return nullptr;
    const Items all = GetAllItems(true);
    const auto found = std::ranges::find(all, id, &PlayerItem::id);
    return found == all.end() ? nullptr : *found;
}

PlayerWeapon* ItemsCollection2::GetWeaponById(const std::string& id) const { return FindById(weapons, id); }
PlayerPerk* ItemsCollection2::GetPerkById(const std::string& id) const { return FindById(perks, id); }
PlayerSurvivalPerk* ItemsCollection2::GetSurvivalPerkById(const std::string& id) const {
    return FindById(survivalPerks, id);
}

PlayerWeaponUpgrade* ItemsCollection2::GetUpgradeById(const std::string& id) const {
    for (const PlayerWeaponWithChance& weapon : weapons)
        for (const auto& upgrade : weapon.upgrades)
            if (upgrade->id == id) return upgrade.get();
    return nullptr;
}

PlayerWeaponUpgrade* ItemsCollection2::GetWeaponUpgrade(const PlayerWeapon* forWeapon) const {
    if (!forWeapon) return nullptr;
    for (const PlayerWeaponWithChance& weapon : weapons)
        if (weapon.item->id == forWeapon->id && !weapon.upgrades.empty())
            return weapon.upgrades.front().get();
    return nullptr;
}

// --- lists

Items ItemsCollection2::GetAllItems(bool withZeroChances) const {
    Items items;
    for (const PlayerWeaponWithChance& weapon : weapons) {
        if (!withZeroChances && weapon.chanceWeight <= 0) continue;
        items.push_back(weapon.item.get());
        for (const auto& upgrade : weapon.upgrades) items.push_back(upgrade.get());
    }
    Append(items, perks, withZeroChances);
    Append(items, healthItems, withZeroChances);
    Append(items, armorItems, withZeroChances);
    Append(items, tokenItems, withZeroChances);
    Append(items, survivalPerks, withZeroChances);
    return items;
}

std::vector<PlayerWeapon*> ItemsCollection2::GetAllWeapons(bool withZeroChances) const {
    std::vector<PlayerWeapon*> items;
    Append(items, weapons, withZeroChances);
    return items;
}

std::vector<PlayerPerk*> ItemsCollection2::GetAllPerks(bool withZeroChances) const {
    std::vector<PlayerPerk*> items;
    Append(items, perks, withZeroChances);
    return items;
}

Items ItemsCollection2::GetAllAvailableItems() const {
    Items items = GetAllItems(false);
    std::erase_if(items, [](const PlayerItem* item) { return !item->IsUnlocked(); });
    return items;
}

float ItemsCollection2::GetMinHealthGain() const {
    float least = 10000;
    for (const auto& entry : healthItems) least = std::min(least, entry.item->healthGain);
    return least;
}

float ItemsCollection2::GetMinArmorGain() const {
    float least = 10000;
    for (const auto& entry : armorItems) least = std::min(least, entry.item->armorGain);
    return least;
}

bool ItemsCollection2::CanGetTokens() const {
    return std::ranges::any_of(tokenItems,
                               [](const auto& entry) { return entry.item->minRequiredCurrency <= Money(); });
}

// --- draws

PlayerItem* ItemsCollection2::GetRandomItemOfType(const Items& exclude, ItemGeneralType generalType,
                                                  Rarity rarity) const {
    switch (generalType) {
        case ItemGeneralType::Weapon:
            return GetRandomWeapon(exclude, rarity);
        case ItemGeneralType::Perk:
            return GetRandomPerk(exclude, rarity);
        case ItemGeneralType::Health:
            return GetRandomHealthItem();
        case ItemGeneralType::Armor:
            return GetRandomArmorItem(exclude);
        case ItemGeneralType::WeaponUpgrade:
            return GetWeaponUpgrade(PlayerInventory::instance->CurrentWeapon());
        case ItemGeneralType::Tokens:
            return GetRandomTokenItems();
        case ItemGeneralType::SurvivalPerk:
            return GetRandomSurvivalPerk(exclude);
        case ItemGeneralType::Money:
            break;
    }
    throw OutOfRangeError("generalType");
}

PlayerWeapon* ItemsCollection2::GetRandomWeapon(const Items& shopItems, Rarity rarity) const {
    if (rarity == Rarity::Green) {
        rarity = Rarity::Legendary;
        if (PlayerWeapon* own = TryGetHeroSpecificItem(shopItems, rarity)) return own;
    }
    const PlayerInventory& inventory = *PlayerInventory::instance;
    const HeroType hero = HeroManager::GetSelected();
    Items exclude = shopItems;
    exclude.push_back(inventory.DefaultWeapon());
    exclude.push_back(inventory.CurrentWeapon());
    for (PlayerWeapon* weapon : HeroSkins().GetSkinFromType(hero).excludeFromShopWeapons)
        exclude.push_back(weapon);
    for (PlayerItem* item : HeroManager::instance->GetShopGivenItems(hero)) exclude.push_back(item);

    return Reported(GetRandomItem(weapons, exclude, rarity));
}

PlayerWeapon* ItemsCollection2::TryGetHeroSpecificItem(const Items& shopItems, Rarity targetRarity) const {
    const Items taken = PlayerInventory::instance->GetTakenItems();
    std::vector<PlayerWeapon*> best;
    for (PlayerItem* item : HeroManager::instance->GetShopGivenItems(HeroManager::GetSelected())) {
        auto* weapon = dynamic_cast<PlayerWeapon*>(item);
        if (!weapon || Contains(shopItems, item) || Contains(taken, item) || weapon->Rarity() > targetRarity)
            continue;
        if (!best.empty() && weapon->Rarity() > best.front()->Rarity()) best.clear();
        if (best.empty() || weapon->Rarity() == best.front()->Rarity()) best.push_back(weapon);
    }
    return DrawFrom(best);
}

PlayerPerk* ItemsCollection2::GetRandomPerk(const Items& shopItems, Rarity rarity) const {
    Items exclude = shopItems;
    for (PlayerPerk* perk : PlayerInventory::instance->GetTakenPerks()) exclude.push_back(perk);
    return Reported(GetRandomItem(perks, exclude, rarity));
}

PlayerHealthItem* ItemsCollection2::GetRandomHealthItem() const {
    return GetRandomItem(healthItems, {}, Rarity::Legendary);
}
PlayerArmorItem* ItemsCollection2::GetRandomArmorItem(const Items& shopItems) const {
    return GetRandomItem(armorItems, shopItems, Rarity::Legendary);
}

PlayerTokenItem* ItemsCollection2::GetRandomTokenItems() const {
    const int money = Money();
    std::vector<PlayerTokenItem*> candidates;
    for (const auto& [item, weight] : tokenItems)
        if (item->minRequiredCurrency <= money &&
            (item->maxRequiredCurrency == 0 || money <= item->maxRequiredCurrency))
            candidates.push_back(item.get());
    return DrawFrom(candidates);
}

PlayerSurvivalPerk* ItemsCollection2::GetRandomSurvivalPerk(const Items& exclude) const {
    std::vector<const PlayerItemWithChance<PlayerSurvivalPerk>*> candidates;
    for (const auto& entry : survivalPerks)
        if (entry.chanceWeight > 0 && !Contains(exclude, entry.item.get())) candidates.push_back(&entry);
    if (candidates.empty()) return nullptr;
    return GetRandom(candidates, [](const auto* entry) { return entry->chanceWeight; })->item.get();
}

// --- HeroItems

bool ItemsCollection2::IsWeapon(const PlayerItem& item) const {
    return dynamic_cast<const PlayerWeapon*>(&item) != nullptr;
}
std::string ItemsCollection2::GetPerkValue(const PlayerItem& item) const {
    const auto* perk = dynamic_cast<const PlayerPerk*>(&item);
    return perk ? perk->GetPerkValue() : "";
}

LocalizedString ItemsCollection2::GetDescription(const PlayerItem& item) const {
    return item.ItemDescription();
}

}  // namespace game
