#include <algorithm>

#include "engine/core/random.h"
#include "game/base/random_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/level_progress.h"
#include "game/level_shop/shop_items_generator.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
using Type = ItemGeneralType;
using Rarity = PlayerItem::RarityType;

Rarity DrawRarity() {
    const float value = Random::Value();
    return value < 0.2f ? Rarity::Legendary : value < 0.6f ? Rarity::Epic : Rarity::Normal;
}

Rarity GetRarityByType(Type type) {
    switch (type) {
        case Type::Weapon:
        case Type::Perk:
        case Type::Armor:
            return DrawRarity();
        case Type::WeaponUpgrade:
            return Rarity::Legendary;
        case Type::Health:
            return Rarity::Green;
        default:
            return Rarity::Normal;
    }
}

// A rule for the first slot, one for the last, and one for all between.
template <typename First, typename Middle, typename Last>
std::vector<Type> ForSlots(int amount, First first, Middle middle, Last last) {
    std::vector<Type> types;
    for (int i = 0; i < amount; ++i) types.push_back(i == 0 ? first() : i < amount - 1 ? middle() : last());
    return types;
}

PlayerInventory& Inventory() { return *PlayerInventory::instance; }

// While the hero can still use armour, tokens are offered only half the time.
bool OffersTokens(const ItemsCollection2& items) {
    return items.CanGetTokens() && HeroManager::instance->NeedTokens() &&
           (PlayerStatsHandler::instance->IsMaxArmor() || Random::Value() >= 0.5f);
}
}  // namespace

std::string ShopItemsGeneratorSimpleShop::GetAnalyticsEventPlace() const {
    // The number comes twice, since the reports have always been read that way.
    const std::string number = std::to_string(LevelProgress::Get().CurrentShopNumber());
    return analyticsEventPlace + number + number;
}

std::vector<PurchaseModel> ShopItemsGeneratorSimpleShop::GetPurchaseModel(int itemsAmount) const {
    return ShopItemsGeneratorBase::GetPurchaseModel(RemoteConfigInitter::ShopPriceMode, itemsAmount);
}

float ShopItemsGeneratorSimpleShop::MissingHealth() const {
    const PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    return stats.HealthMax() - stats.Health();
}

// --- the ordinary shop

std::vector<Type> ShopItemsGeneratorShop::GetItemTypes(int itemsAmount) const {
    const float missing = MissingHealth();
    const float tolerance = 0.8f * itemsCollection->GetMinHealthGain();
    const bool upgradable = itemsCollection->GetWeaponUpgrade(Inventory().CurrentWeapon()) != nullptr;
    int perksLeft = 0;
    if (Inventory().HasFreePerkSlots()) {
        const std::vector<PlayerPerk*> taken = Inventory().GetTakenPerks();
        for (PlayerPerk* perk : itemsCollection->GetAllPerks(false))
            perksLeft += std::ranges::find(taken, perk) == taken.end();
    }

    const auto first = [&] {
        if (missing > 2.7f * tolerance) return Type::Health;
        if (perksLeft <= 0 || Random::Value() > 0.5f) return GetArmorOrTokens();
        --perksLeft;
        return Type::Perk;
    };
    const auto middle = [&] {
        if (missing > tolerance) return Type::Health;
        if (hasWeapons && !upgradable && Random::Value() < 0.4f) return Type::Weapon;
        if (perksLeft <= 0 || Random::Value() <= 0.75f) return GetArmorOrTokens();
        --perksLeft;
        return Type::Perk;
    };
    const auto last = [&] {
        if (upgradable && !Inventory().HasWeaponUpgrade()) return Type::WeaponUpgrade;
        return !upgradable && hasWeapons ? Type::Weapon : GetArmorOrTokens();
    };
    return itemsAmount == 1 ? std::vector{last()} : ForSlots(itemsAmount, first, middle, last);
}

Type ShopItemsGeneratorShop::GetArmorOrTokens() const {
    constexpr int kLastPackWithoutTokens = 4;
    const bool tokens =
        LevelProgress::Get().CurrentPackIndex() > kLastPackWithoutTokens && OffersTokens(*itemsCollection);
    return tokens ? Type::Tokens : Type::Armor;
}

std::vector<PlayerItem*> ShopItemsGeneratorShop::GenerateShopItems(int itemsAmount) const {
    const std::vector<Type> types = GetItemTypes(itemsAmount);
    std::vector<Rarity> rarities;
    for (const Type type : types) {
        const bool isChosen = onlyTheBest && (type == Type::Weapon || type == Type::Perk);
        rarities.push_back(isChosen ? Rarity::Legendary : GetRarityByType(type));
    }
    const bool heroHasItems = !HeroManager::instance->GetShopGivenItems(HeroManager::GetSelected()).empty();

    std::vector<PlayerItem*> picked;
    bool lastIsHeroWeapon = false;
    for (size_t i = 0; i < types.size(); ++i) {
        const bool isMiddle = i > 0 && i + 1 < types.size();
        lastIsHeroWeapon |= isMiddle && heroHasItems && types[i] == Type::Weapon;
        const bool isHeroWeapon = lastIsHeroWeapon && i + 1 == types.size();
        PlayerItem* item = isHeroWeapon
                               ? itemsCollection->GetRandomItemOfType(picked, Type::Weapon, Rarity::Green)
                               : itemsCollection->GetRandomItemOfType(picked, types[i], rarities[i]);
        if (isMiddle && Inventory().CurrentWeapon() == Inventory().DefaultWeapon())
            item = OverrideWithQuestWeapon(item);
        picked.push_back(item);
    }
    return picked;
}

// --- live events

std::vector<Type> ShopItemsGeneratorEventShop::GetItemTypes(int itemsAmount) const {
    const float missing = MissingHealth();
    const float gain = itemsCollection->GetMinHealthGain();
    const auto rule = [&](float part) {
        return [=, this] { return missing > part * gain ? Type::Health : GetArmorOrTokens(); };
    };
    return ForSlots(itemsAmount, rule(0.1f), rule(2.25f), rule(itemsAmount == 2 ? 2.25f : 1));
}

Type ShopItemsGeneratorEventShop::GetArmorOrTokens() const {
    return OffersTokens(*itemsCollection) ? Type::Tokens : Type::Armor;
}

std::vector<PlayerItem*> ShopItemsGeneratorEventShop::GenerateShopItems(int itemsAmount) const {
    const std::vector<Type> types = GetItemTypes(itemsAmount);
    std::vector<Rarity> rarities;
    for (size_t i = 0; i < types.size(); ++i) rarities.push_back(DrawRarity());
    std::vector<PlayerItem*> picked;
    for (size_t i = 0; i < types.size(); ++i) {
        PlayerItem* item = itemsCollection->GetRandomItemOfType(picked, types[i], rarities[i]);
        picked.push_back(i > 0 && i + 1 < types.size() ? OverrideWithQuestWeapon(item) : item);
    }
    return picked;
}

// --- survival

std::vector<PurchaseModel> ShopItemsGeneratorEventSurvivalShop::GetPurchaseModel(int itemsAmount) const {
    return std::vector(static_cast<size_t>(itemsAmount), PurchaseModel::SurvivalMode);
}

std::vector<Type> ShopItemsGeneratorEventSurvivalShop::GetItemTypes(int itemsAmount) const {
    return std::vector(static_cast<size_t>(itemsAmount), Type::SurvivalPerk);
}

// Perks that need only one more star are chosen first.
std::vector<PlayerItem*> ShopItemsGeneratorEventSurvivalShop::GenerateShopItems(int itemsAmount) const {
    std::vector<PlayerItem*> picked, exclude;
    for (const auto& [perk, weight] : itemsCollection->survivalPerks) {
        const int level = perk->GetStarsInfo()->Level;
        if (level == SurvivalPerkLevels::kHighest) exclude.push_back(perk.get());
        if (level == SurvivalPerkLevels::kHighest - 1 && std::ssize(picked) < itemsAmount)
            picked.push_back(perk.get());
    }
    exclude.insert(exclude.end(), picked.begin(), picked.end());
    while (std::ssize(picked) < itemsAmount) {
        PlayerItem* perk = itemsCollection->GetRandomSurvivalPerk(exclude);
        if (!perk) break;
        picked.push_back(perk);
        exclude.push_back(perk);
    }
    Shuffle(picked);
    return picked;
}

}  // namespace game
