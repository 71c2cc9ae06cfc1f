#pragma once
#include <functional>
#include <string>

#include "game/core/types/item_general_type.h"
#include "game/level_shop/proposal_slot_data.h"
#include "game/level_shop/shop_alternative_items.h"

namespace game {

class ItemsCollection2;
class PlayerWeapon;
enum class ShopPriceMode;

// Decides what a shop offers, and how each thing is paid for. ShopGenerators knows which level has which.
class ShopItemsGeneratorBase {
public:
    std::string analyticsEventPlace;
    bool onlyOneItem = false;  // the player may take one thing only
    ShopAlternativeItemsGiver2 alternativeItems;
    bool canAddQuestWeapons = false;
    float questWeaponProbability = 0.5f;  // chance that the item is kept and no quest weapon replaces it

    // Returns the weapons that daily quests ask for; the quests set it.
    static inline std::function<std::vector<PlayerWeapon*>()> questWeapons;

    virtual ~ShopItemsGeneratorBase() = default;
    virtual std::string GetAnalyticsEventPlace() const { return analyticsEventPlace; }
    virtual ProposalType GetProposalType() const { return ProposalType::CoreShop; }

    // Leaves out slots for which no item is left.
    std::vector<ProposalSlotData> GenerateItems(int itemsAmount, int alternativeItemsAmount) const;

protected:
    virtual std::vector<PurchaseModel> GetPurchaseModel(int itemsAmount) const = 0;
    virtual std::vector<PlayerItem*> GenerateShopItems(int itemsAmount) const = 0;

    static std::vector<PurchaseModel> GetPurchaseModel(ShopPriceMode priceMode, int itemsAmount);
    PlayerItem* OverrideWithQuestWeapon(PlayerItem* item) const;

private:
    std::vector<PlayerItem*> DrawDifferentItems(int itemsAmount) const;
};

// Always offers the same items.
class ShopItemsGeneratorConstant final : public ShopItemsGeneratorBase {
public:
    std::vector<PlayerItem*> constantItemsToGive;
    std::vector<PurchaseModel> constantPurchaseModels;

protected:
    std::vector<PurchaseModel> GetPurchaseModel(int) const override { return constantPurchaseModels; }
    std::vector<PlayerItem*> GenerateShopItems(int) const override { return constantItemsToGive; }
};

// A shop with nothing but weapons, as at the start of every second contract.
class ShopItemsGeneratorFirstFloor final : public ShopItemsGeneratorBase {
public:
    const ItemsCollection2* itemsCollection = nullptr;

protected:
    std::vector<PurchaseModel> GetPurchaseModel(int itemsAmount) const override;
    std::vector<PlayerItem*> GenerateShopItems(int itemsAmount) const override;
};

// Chooses items by what the hero lacks.
class ShopItemsGeneratorSimpleShop : public ShopItemsGeneratorBase {
public:
    const ItemsCollection2* itemsCollection = nullptr;

    std::string GetAnalyticsEventPlace() const override;

protected:
    std::vector<PurchaseModel> GetPurchaseModel(int itemsAmount) const override;
    virtual std::vector<ItemGeneralType> GetItemTypes(int itemsAmount) const = 0;
    virtual ItemGeneralType GetArmorOrTokens() const = 0;
    float MissingHealth() const;
};

class ShopItemsGeneratorShop final : public ShopItemsGeneratorSimpleShop {
public:
    bool hasWeapons = true;
    bool onlyTheBest = false;  // weapons and perks of the highest rarity

protected:
    std::vector<ItemGeneralType> GetItemTypes(int itemsAmount) const override;
    ItemGeneralType GetArmorOrTokens() const override;
    std::vector<PlayerItem*> GenerateShopItems(int itemsAmount) const override;
};

// The shop between the tower event's levels. It has no perks, and a weapon only when a quest asks for it.
class ShopItemsGeneratorEventShop final : public ShopItemsGeneratorSimpleShop {
protected:
    std::vector<ItemGeneralType> GetItemTypes(int itemsAmount) const override;
    ItemGeneralType GetArmorOrTokens() const override;
    std::vector<PlayerItem*> GenerateShopItems(int itemsAmount) const override;
};

// Offers the perks among which the player chooses when the hero reaches a new level in the survival mode.
class ShopItemsGeneratorEventSurvivalShop final : public ShopItemsGeneratorSimpleShop {
public:
    ProposalType GetProposalType() const override { return ProposalType::SurvivalPerk; }

protected:
    std::vector<PurchaseModel> GetPurchaseModel(int itemsAmount) const override;
    std::vector<ItemGeneralType> GetItemTypes(int itemsAmount) const override;
    ItemGeneralType GetArmorOrTokens() const override { return ItemGeneralType::Armor; }
    std::vector<PlayerItem*> GenerateShopItems(int itemsAmount) const override;
};

}  // namespace game
