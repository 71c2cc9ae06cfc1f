#include "templates/offers/shop_tiles.h"

#include <array>

#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "game/economy/assets_manager.h"
#include "game/economy/prizes/place_generators.h"
#include "game/offers/offer_buttons.h"
#include "game/widgets/timer_widget.h"
#include "templates/offers/offer_parts.h"
#include "templates/screens/rewards/reward_widget.h"

namespace game {
namespace {

const LocalizedString kFreeGems{"loc_free_gems", "FREE GEMS"};
const LocalizedString kSmallChest{"loc_chest_small", "SMALL CHEST"};
const LocalizedString kBigChest{"loc_chest_big", "BIG CHEST"};

constexpr Vec2 kOffer{1000, 300};
constexpr KeyLook kCardKey{kSlate, kDeepSlate, Color::Hex(0x2C3A78)};
constexpr KeyLook kGoldKey{Color::Hex(0xFFD23F), Color::Hex(0xF58A1E), kOrangeKey.lip};

struct ShopItems {
    std::vector<ItemPurchaseData> items;

    FIELDS(items)
};

RectTransform& AddName(RectTransform& seen, const LocalizedString& name) {
    RectTransform& place = AddRect(seen, "Name").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    AddLabel(place.SetSizeDelta({-32, 60}).SetAnchoredPosition({0, -12}), name, kBodyText);
    return place;
}

// The price on a tile. It looks like a button, but the whole tile can be tapped.
struct Price {
    Text& amount;
    std::vector<Ref<Graphic>> graphics;  // its key, icon and amount
};
Price AddPrice(RectTransform& seen, std::string_view icon) {
    RectTransform& key = AddRect(seen, "Price").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    DrawKey(key.SetSizeDelta({-48, 96}).SetAnchoredPosition({0, 28}), kOrangeKey);
    AddKeyLabel(key, "0", kHeadText, icon);
    const std::vector<Graphic*> graphics = key.Object().GetComponentsInChildren<Graphic>();
    return {*key.Object().GetComponentInChildren<Text>(), {graphics.begin(), graphics.end()}};
}

// --- offers

struct OfferPanel {
    RectTransform& seen;
    UIButton& button;
    UITimerWidget& timer;
};
OfferPanel AddOfferPanel(RectTransform& shelves, const LocalizedString& name, const KeyLook& look) {
    RectTransform& place = AddPlace(shelves, name.DefaultValue(), kOffer);
    RectTransform& seen = AddSeenPart(place);
    DrawKey(seen, look);
    RectTransform& title = AddRect(seen, "Name").Attach({0, 1}).SetSizeDelta({590, 84});
    Text& words = AddLabel(title.SetAnchoredPosition({36, -14}), name, kHeadText);
    words.align = Align::Left;
    RectTransform& time = AddRect(seen, "Time left").Attach({1, 1}).SetSizeDelta({310, 68});
    UIButton& button = MakeButton(place, seen);
    button.soundType = UIButton::SoundType::None;
    return {seen, button, AddTimeLeft(time.SetAnchoredPosition({-28, -24}))};
}

RewardWidget& AddTileItem(RectTransform& row, const char* name) {
    return AddRewardWidget(AddPlace(row, name, {280, 130}), {.icon = 120, .text = kHeadText});
}
RectTransform& AddItems(RectTransform& seen) {
    return AddRow(AddRect(seen, "Items").Stretch(30, 30, 100, 40), kGap);
}

template <typename Panel>
Panel& AddBoosterPanel(RectTransform& shelves, const LocalizedString& name) {
    const OfferPanel panel = AddOfferPanel(shelves, name, kVioletKey);
    RectTransform& items = AddItems(panel.seen);
    RewardWidget& gems = AddTileItem(items, "Gems");
    RectTransform& chests = AddPlace(items, "Chests", {280, 130});
    AddIcon(chests, "tower_chest_big", 130, {0, 0.5f}, {65, 0});
    Text& count = AddLabel(AddRect(chests, "Count").Stretch(140), "", kHeadText);
    return panel.seen.Object().Parent()->AddComponent<Panel>([&](Panel& offer) {
        offer.button = &panel.button;
        offer.timerWidget = &panel.timer;
        offer.gemsReward = &gems;
        offer.bigChestCount = &count;
    });
}

UIStartedPackPanel& AddStartedPanel(RectTransform& shelves) {
    const OfferPanel panel = AddOfferPanel(shelves, kStartPack, kGreenKey);
    RectTransform& items = AddItems(panel.seen);
    return panel.seen.Object().Parent()->AddComponent<UIStartedPackPanel>([&](UIStartedPackPanel& offer) {
        offer.button = &panel.button;
        offer.timerWidget = &panel.timer;
        offer.moneyReward = &AddTileItem(items, "Money");
        offer.tokensReward = &AddTileItem(items, "Tokens");
        offer.gemsReward = &AddTileItem(items, "Gems");
    });
}

}  // namespace

void AddOfferPanels(RectTransform& shelves, UIShop& shop) {
    const OfferPanel hero = AddOfferPanel(shelves, kHeroPack, kGoldKey);
    shop.limitedHeroPanel = &hero.button;
    shop.limitedHeroTimerWidget = &hero.timer;
    RectTransform& items = AddItems(hero.seen);
    AddUnknownHero(AddPlace(items, "Hero", {160, 130}), 150);
    const LimitedHeroOfferRewardGenerator& pack = AssetsManager::GetLimitedHeroOfferRewardGenerator();
    AddTileItem(items, "Money").SetDataAndIcon({RewardType::Money, pack.Money()});
    AddTileItem(items, "Tokens").SetDataAndIcon({RewardType::Tokens, pack.Tokens()});
    shop.offers = {&AddStartedPanel(shelves), &AddBoosterPanel<UIBoosterPackPanel>(shelves, kBoosterPack),
                   &AddBoosterPanel<UIUpgradePackPanel>(shelves, kUpgradePack)};
}

// --- free gems

void AddFreeGems(RectTransform& place, UIShop& shop) {
    constexpr float kKey = 230, kMargin = 28, kAmount = 48;
    AddCard(place);
    Image& heap = AddIcon(place, "gems", 150, {0, 0.5f}, {96, 0});
    RectTransform& name = AddRect(place, "Name").Attach({0, 0.5f}).SetSizeDelta({284, 140});
    AddLabel(name.SetAnchoredPosition({182, 0}), kFreeGems, kHeadText);

    const auto key = [&](const char* text, float right, float width) -> RectTransform& {
        RectTransform& made = AddRect(place, text).Attach({1, 0.5f}).SetSizeDelta({width, 140});
        return made.SetAnchoredPosition({-right, 0});
    };
    RectTransform& claim = key("Claim", kMargin, kKey);
    UIButton& claimButton = AddButton(claim, {.label = "0", .icon = "gem", .textSize = kAmount});
    // On the shop's other buttons, a gem with a number is a price.
    AddWordsAbove(claimButton, kFree, kAmount);
    RectTransform& advert = key("Advert", kMargin + kKey + kGap, kKey);
    UIAdButton& adButton = AddAdButton(advert, "ad_rewarded_free_gems", "0");
    RectTransform& wait = key("Wait", kMargin, 2 * kKey + kGap);
    RectTransform& pressed = AddSeenPart(wait);
    DrawKey(pressed, kBlueKey);
    UIButton& waitButton = MakeButton(wait, pressed);
    waitButton.disabledTint = kWhite;
    waitButton.SetInteractable(false);
    RectTransform& amount = AddRect(pressed, "Amount").Stretch(0, 290);
    AddKeyLabel(amount, "0", kHeadText, "gem");
    RectTransform& time = AddRect(pressed, "Time").SetSizeDelta({254, 70});
    UITimerWidget& timer = AddTimeLeft(time.SetAnchoredPosition({92, 8}));
    shop.eventFreeGems =
        &place.Object().AddComponent<UIEventFreeGemsButton>([&](UIEventFreeGemsButton& tile) {
            tile.animatedTransform = &place.Object();
            tile.heap = &heap.Object();
            tile.activeButton = &claimButton;
            tile.reward = claim.Object().GetComponentInChildren<Text>();
            tile.adButton = &adButton;
            tile.rewardAd = advert.Object().GetComponentInChildren<Text>();
            tile.disabledButton = &waitButton;
            tile.rewardDisabled = amount.Object().GetComponentInChildren<Text>();
            tile.timerWidget = &timer;
        });
}

// --- what costs gems

UIEventShopChestButton& AddChestTile(RectTransform& shelf, CooldownRewardTypes type) {
    const bool isSmall = type == CooldownRewardTypes::SmallEventChest;
    RectTransform& place = AddPlace(shelf, isSmall ? "Small chest" : "Big chest", kChestTile);
    RectTransform& seen = AddSeenPart(place);
    DrawKey(seen, kCardKey);
    AddIcon(seen, "glow", 330, Vec2(0.5f), {0, 36}, kSunny.WithAlpha(0.5f));
    AddIcon(seen, isSmall ? "tower_chest_small" : "tower_chest_big", isSmall ? 200.0f : 230.0f, Vec2(0.5f),
            {0, 30});
    AddName(seen, isSmall ? kSmallChest : kBigChest);
    const Price price = AddPrice(seen, "gem");
    UIButton& button = MakeButton(place, seen);
    place.Object().SetActive(false);  // hidden, since only the tower event sells chests
    return place.Object().AddComponent<UIEventShopChestButton>([&](UIEventShopChestButton& tile) {
        tile.animatedTransform = &place.Object();
        tile.type = type;
        tile.button = &button;
        tile.price = &price.amount;
        tile.priceGraphics = price.graphics;
    });
}

UIPurchaseItem& AddItemTile(RectTransform& shelf, const ItemPurchaseData& item, size_t smaller,
                            UIPopUpNotificator& notificator) {
    constexpr std::array kCoins{"coin", "coins", "coin_heap"}, kTokens{"token", "tokens", "token_heap"};
    const auto& icons = item.RewardItemData.type == RewardType::Money ? kCoins : kTokens;
    const char* const icon = icons[std::min(smaller, icons.size() - 1)];
    RectTransform& place = AddPlace(shelf, icon, kItemTile);
    RectTransform& seen = AddSeenPart(place);
    DrawKey(seen, kCardKey);
    AddIcon(seen, "glow", 300, {0.5f, 1}, {0, -110}, kWhite.WithAlpha(0.22f));
    Image& picture = AddIcon(seen, icon, 160);  // grows with its shelf on a tall screen
    picture.preserveAspect = true;
    const float margin = smaller == 0 ? 18 : 0;
    picture.Rectangle().Stretch(20, 20, 14 + margin, 200 + margin);
    RectTransform& amount = AddRect(seen, "Amount").SetAnchors({0.5f, 0}).SetSizeDelta({280, 70});
    Text& words = AddLabel(amount.SetAnchoredPosition({0, 170}), "", kHeadText);
    const Price price = AddPrice(seen, "gem");
    UIButton& button = MakeButton(place, seen);
    button.soundType = UIButton::SoundType::None;  // UIPurchaseItem plays the click
    UIPurchaseItem& tile = place.Object().AddComponent<UIPurchaseItem>([&](UIPurchaseItem& part) {
        part.animatedTransform = &place.Object();
        part.button = &button;
        part.amountText = &words;
        part.price = &price.amount;
        part.priceGraphics = price.graphics;
    });
    tile.SetData({item}, notificator);
    return tile;
}

std::vector<ItemPurchaseData> ReadShopItems() {
    const std::string file = "economy/shop.json";
    const std::vector<ItemPurchaseData> items = ReadContentRecord<ShopItems>(file).items;
    for (size_t i = 0; i < items.size(); ++i) {
        const auto& [price, reward] = items[i];
        const auto expect = [&](bool holds, const char* expected) {
            if (!holds) throw DataError("content/" + file, "items " + std::to_string(i), expected);
        };
        expect(price.amount > 0 && reward.amount > 0, "expected a price and an amount above 0");
        expect(price.type == RewardType::Gems, "expected a price in gems");
    }
    return items;
}

}  // namespace game
