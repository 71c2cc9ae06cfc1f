#include "templates/player/items/supplies.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/core/effects/supply_effects.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

void AddHealth(ItemsCollection2& items, std::string id, std::string name, float gain, int cost) {
    items.healthItems.push_back({MakeItem<PlayerHealthItem>([&](PlayerHealthItem& item) {
        item.id = std::move(id);
        item.name = std::move(name);
        item.subtitle = {"loc_health", "HEALTH"};
        item.description = "+" + std::to_string(static_cast<int>(gain * 10)) + " HP";
        item.icon = gain < 10 ? "heart" : "medkit";
        item.shopCost = cost;
        item.healthGain = gain;
        item.effect = &kMedkitEffect;
    })});
}

void DrawVest(Drawing& d) {
    d.Fill(Contour()
               .MoveTo(20, 8)
               .LineTo(18, 46)
               .CurveTo(28, 56, 28, 74, 20, 88)
               .LineTo(36, 94)
               .CurveTo(38, 70, 62, 70, 64, 94)
               .LineTo(80, 88)
               .CurveTo(72, 74, 72, 56, 82, 46)
               .LineTo(80, 8)
               .Close(),
           Color::Hex(0x6BE3FF), Color::Hex(0x2A8CF0));
    for (const float x : {27.0f, 53.0f})
        d.Fill(Contour::RoundRect(x, 16, 20, 28, 4), Color::Hex(0xDDE5F5), Color::Hex(0x8E9BBE));
    d.Rim(5, kInk);
}

void AddArmor(ItemsCollection2& items, std::string id, std::string name, std::string icon, float gain,
              int cost, std::string addition = "") {
    items.armorItems.push_back({MakeItem<PlayerArmorItem>([&](PlayerArmorItem& item) {
        item.id = std::move(id);
        item.name = std::move(name);
        item.subtitle = {"loc_armor", "ARMOR"};
        item.description = "STOPS " + std::to_string(static_cast<int>(gain)) + " HITS" + addition;
        item.icon = std::move(icon);
        item.shopCost = cost;
        item.armorGain = gain;
        item.effect = &kArmorEffect;
    })});
}

void AddTokens(ItemsCollection2& items, std::string id, int tokens, int cost, int minMoney, int maxMoney) {
    items.tokenItems.push_back({MakeItem<PlayerTokenItem>([&](PlayerTokenItem& item) {
        item.id = std::move(id);
        item.name = std::to_string(tokens) + " TOKENS";
        item.subtitle = {"loc_for_heroes", "FOR HEROES"};
        item.description = "UPGRADE YOUR HEROES";
        item.icon = "token";
        item.rarity = tokens < 20 ? PlayerItem::RarityType::Normal : PlayerItem::RarityType::Epic;
        item.shopCost = cost;
        item.tokensGain = tokens;
        item.minRequiredCurrency = minMoney;
        item.maxRequiredCurrency = maxMoney;
    })});
}

}  // namespace

void AddSupplies(ItemsCollection2& items) {
    Icons::Register("vest", DrawVest);
    AddHealth(items, "health_small", "BANDAGE", 4, 100);
    AddHealth(items, "health_full", "FIRST AID", 10, 200);
    // The hero can wear armour for three hits, so full armour over a vest does not make five.
    AddArmor(items, "armor_vest", "VEST", "vest", 2, 150);
    AddArmor(items, "armor_full", "FULL ARMOR", "shield", 3, 250, " IN ALL");
    // So expensive that gems buy more tokens directly than by way of money.
    AddTokens(items, "tokens_few", 15, 400, 400, 1499);
    AddTokens(items, "tokens_many", 40, 1000, 1500, 0);
}

}  // namespace game
