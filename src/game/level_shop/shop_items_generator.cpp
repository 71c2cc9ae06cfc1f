#include "game/level_shop/shop_items_generator.h"

#include <algorithm>
#include <set>

#include "engine/core/random.h"
#include "game/base/random_ext.h"
#include "game/core/config/remote_config.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/hero_free_weapon_giver.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
using Rarity = PlayerItem::RarityType;

int HeroItemsCount() {
    return static_cast<int>(HeroManager::instance->GetShopGivenItems(HeroManager::GetSelected()).size());
}
bool HeroGivesWeapon() {
    const HeroFreeWeaponGiver* giver = HeroFreeWeaponGiver::instance.Get();
    return giver && giver->HasHeroWeapon();
}
bool IsBest(Rarity rarity) { return rarity == Rarity::Legendary || rarity == Rarity::Green; }

// Green stands for a weapon of the hero's own.
Rarity DrawLast(int heroItems) {
    if (heroItems == 2 || (heroItems >= 1 && Random::Value() < 0.7f)) return Rarity::Green;
    return Random::Value() < 0.7f ? Rarity::Legendary : Rarity::Epic;
}

Rarity DrawMiddle(int heroItems, Rarity last) {
    if (heroItems == 2) {
        if (Random::Value() < 0.5f) return Rarity::Green;
        if (Random::Value() < 0.3f) return Rarity::Legendary;
    }
    if (Random::Value() < 0.85f) return Rarity::Epic;
    return IsBest(last) && Random::Value() < 0.5f ? Rarity::Legendary : Rarity::Normal;
}

Rarity DrawFirst(Rarity next) {
    return IsBest(next) && Random::Value() < 0.5f ? Rarity::Epic : Rarity::Normal;
}

// Draws from the last slot to the first, since a slot's rarity depends on those after it.
std::vector<Rarity> DrawRarities(int itemsAmount) {
    const int heroItems = HeroItemsCount();
    std::vector<Rarity> rarities(static_cast<size_t>(itemsAmount));
    if (rarities.empty()) return rarities;
    rarities.back() = DrawLast(heroItems);
    for (size_t i = rarities.size() - 1; i-- > 1;) rarities[i] = DrawMiddle(heroItems, rarities.back());
    if (rarities.size() > 1) rarities.front() = DrawFirst(rarities[1]);
    return rarities;
}
}  // namespace

std::vector<ProposalSlotData> ShopItemsGeneratorBase::GenerateItems(int itemsAmount,
                                                                    int alternativeItemsAmount) const {
    const std::vector<PlayerItem*> items = DrawDifferentItems(itemsAmount);
    const auto alternatives = alternativeItems.GetAlternativeItems(items, alternativeItemsAmount);
    const std::vector<PurchaseModel> models = GetPurchaseModel(itemsAmount);
    std::vector<ProposalSlotData> slots;
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i]) slots.push_back({models.at(i), items[i], alternatives[i], items[i]->GetShopCost()});
    return slots;
}

// The rules may not allow items that are all different and of use, so this takes the best of some draws.
std::vector<PlayerItem*> ShopItemsGeneratorBase::DrawDifferentItems(int itemsAmount) const {
    constexpr int kDraws = 50;
    std::vector<PlayerItem*> best;
    int most = 0;
    for (int draw = 0; draw < kDraws && most < 2 * itemsAmount; ++draw) {
        std::vector<PlayerItem*> items = GenerateShopItems(itemsAmount);
        int worth = 0;  // each different thing counts, and twice when it is of use
        for (const PlayerItem* item : std::set(items.begin(), items.end()))
            worth += item && item->IsOfUse() ? 2 : 1;
        if (worth <= most) continue;
        most = worth;
        best = std::move(items);
    }
    return best;
}

std::vector<PurchaseModel> ShopItemsGeneratorBase::GetPurchaseModel(ShopPriceMode priceMode,
                                                                    int itemsAmount) {
    PurchaseModel others = PurchaseModel::Money, last = PurchaseModel::Money;
    switch (priceMode) {
        case ShopPriceMode::AllFree:
            others = last = PurchaseModel::Free;
            break;
        case ShopPriceMode::AllForMoney:
            break;
        case ShopPriceMode::AllForAds:
            others = last = PurchaseModel::WatchAd;
            break;
        case ShopPriceMode::AllForMoneyAds:
            last = PurchaseModel::WatchAd;
            break;
        case ShopPriceMode::AllForMoneyLastFree:
            last = PurchaseModel::Free;
            break;
    }
    std::vector<PurchaseModel> models(static_cast<size_t>(itemsAmount), others);
    if (!models.empty()) models.back() = last;
    return models;
}

PlayerItem* ShopItemsGeneratorBase::OverrideWithQuestWeapon(PlayerItem* item) const {
    if (!canAddQuestWeapons || !questWeapons) return item;
    const std::vector<PlayerWeapon*> weapons = questWeapons();
    return !weapons.empty() && Random::Value() > questWeaponProbability ? ReturnRandom(weapons) : item;
}

// --- the shop with nothing but weapons

std::vector<PurchaseModel> ShopItemsGeneratorFirstFloor::GetPurchaseModel(int itemsAmount) const {
    std::vector<PurchaseModel> models =
        ShopItemsGeneratorBase::GetPurchaseModel(RemoteConfigInitter::FloorPriceMode, itemsAmount);
    if (HeroGivesWeapon() && !models.empty()) models.back() = PurchaseModel::Free;
    return models;
}

std::vector<PlayerItem*> ShopItemsGeneratorFirstFloor::GenerateShopItems(int itemsAmount) const {
    const std::vector<Rarity> rarities = DrawRarities(itemsAmount);
    std::vector<PlayerItem*> picked;
    bool questTried = false;
    for (int i = 0; i < itemsAmount; ++i) {
        PlayerItem* item = itemsCollection->GetRandomWeapon(picked, rarities[static_cast<size_t>(i)]);
        if (!questTried && i > 0 && i < itemsAmount - 2) {
            questTried = true;
            item = OverrideWithQuestWeapon(item);
        }
        picked.push_back(item);
    }
    if (HeroGivesWeapon() && !picked.empty())
        HeroFreeWeaponGiver::instance->AddHeroWeapon(*itemsCollection, picked);
    return picked;
}

}  // namespace game
