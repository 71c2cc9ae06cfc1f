#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "game/core/text/localized_constants.h"
#include "game/offers/roomy_shelves.h"
#include "game/offers/shop_window.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/timer_widget.h"
#include "templates/offers/offer_parts.h"
#include "templates/offers/shop_tiles.h"
#include "templates/widgets/notificator.h"

namespace game {
namespace {

const LocalizedString kEventShop{"loc_event_shop", "TOWER SHOP"};

constexpr float kWidth = 1000;  // of the shelves
constexpr float kTop = 290, kFoot = 230;
constexpr float kTallestItem = 560;
constexpr KeyLook kGround{Color::Hex(0x3A4FA8), Color::Hex(0x232C5C), kInk};
constexpr KeyLook kEventGround{Color::Hex(0x8A52E0), Color::Hex(0x2A1660), kInk};

SceneObject& AddGround(RectTransform& window, const char* name, const KeyLook& look) {
    RectTransform& ground = AddRect(window, name).Stretch();
    ground.Object().AddComponent<Image>([&](Image& image) {
        image.color = look.top;
        image.style.below = look.below;
    });
    return ground.Object();
}

Image& AddHead(RectTransform& column, UIShop& shop) {
    RectTransform& head = AddRect(column, "Head").SetAnchors({0.5f, 1}).SetSizeDelta({620, 104});
    Image& ground = head.SetAnchoredPosition({0, -216}).Object().AddComponent<Image>();
    ground.style = {.radius = 999, .outline = 6, .outlineColor = kInk};
    ground.raycastTarget = false;
    const auto title = [&](const LocalizedString& words) {
        return &AddLabel(AddRect(head, "Title").Stretch(40, 40, 4, 10), words, kHeadText).Object();
    };
    shop.defaultTitles = {title(LocalizedConstants::Shop)};
    shop.eventTitles = {title(kEventShop)};
    return ground;
}

struct Shelves {
    RectTransform& view;
    RectTransform& content;
};
Shelves AddShelves(RectTransform& column) {
    RectTransform& view = AddRect(column, "View").Stretch(0, 0, kTop, kFoot);
    view.Object().AddComponent<TouchArea>();
    view.Object().AddComponent<Mask>();
    RectTransform& content = AddRect(view, "Shelves").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    content.SetSizeDelta(Vec2(0)).SetAnchoredPosition(Vec2(0));
    content.Object().AddComponent<Row>([](Row& row) {
        row.vertical = true;
        row.spacing = kGap;
        row.padding = {0, 0, kGap, kGap};
        row.fitSize = true;
    });
    view.Object().AddComponent<ScrollView>([&](ScrollView& scroll) { scroll.content = &content; });
    return {view, content};
}

RectTransform& AddShelf(RectTransform& content, std::string name, float height) {
    return AddRow(AddPlace(content, std::move(name), {kWidth, height}), kGap);
}

}  // namespace

void AddShop(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Shop");
    UIShop& shop = frame.window.Object().AddComponent<UIShop>();
    shop.defaultBackground = &AddGround(frame.window, "Ground", kGround);
    shop.eventBackground = &AddGround(frame.window, "Event ground", kEventGround);
    frame.column.Object().SetAsLastSibling();
    shop.content = &frame.column.Object();

    const Shelves shelves = AddShelves(frame.column);
    shop.titleBackgrounds = {&AddHead(frame.column, shop)};
    shop.defaultTitleBackColor = kNight;
    shop.eventTitleBackColor = kVioletKey.below;
    RectTransform& time = AddRect(frame.column, "Event time").Attach({1, 0}).SetSizeDelta({300, 76});
    shop.eventTimer = &AddTimeLeft(time.SetAnchoredPosition({-kEdge, kEdge * 2 + 27}));
    shop.backButton = &AddBackButton(frame.column);
    shop.backButton->soundType = UIButton::SoundType::None;  // the shop plays the click when it closes
    RectTransform& eventKey =
        AddRect(*shop.backButton->Object().Find("Key")->Rectangle(), "Event key").Stretch();
    DrawButtonFace(eventKey, {.icon = "back", .look = kVioletKey});
    shop.eventBackKey = &eventKey.Object();
    shop.notification = &AddNotificator(frame.column);

    AddOfferPanels(shelves.content, shop);
    AddFreeGems(AddPlace(shelves.content, "Free gems", {kWidth, 190}), shop);
    // This shelf fits its content, so it takes no room when there are no chests.
    RectTransform& chests = AddShelf(shelves.content, "Chests", 0);
    chests.Object().GetComponent<Row>()->fitSize = true;
    shop.eventSmallChest = &AddChestTile(chests, CooldownRewardTypes::SmallEventChest);
    shop.eventBigChest = &AddChestTile(chests, CooldownRewardTypes::BigEventChest);
    shop.animatedObjects = {shop.eventFreeGems, shop.eventSmallChest, shop.eventBigChest};

    RoomyShelves& roomy = shelves.view.Object().AddComponent<RoomyShelves>([&](RoomyShelves& part) {
        part.view = &shelves.view;
        part.content = &shelves.content;
        part.least = kItemTile.y;
        part.most = kTallestItem;
    });
    const std::vector<ItemPurchaseData> items = ReadShopItems();
    for (size_t i = 0; i < items.size(); ++i) {
        if (i % 3 == 0) {
            RectTransform& shelf = AddShelf(shelves.content, "Shelf", kItemTile.y);
            shelf.Object().GetComponent<Row>()->fillBreadth = true;
            roomy.shelves.push_back(&shelf);
        }
        const auto sellsLess = [&](const ItemPurchaseData& other) {
            return other.RewardItemData.type == items[i].RewardItemData.type &&
                   other.RewardItemData.amount < items[i].RewardItemData.amount;
        };
        const auto smaller = static_cast<size_t>(std::ranges::count_if(items, sellsLess));
        shop.animatedObjects.push_back(
            &AddItemTile(*roomy.shelves.back(), items[i], smaller, *shop.notification));
    }
    UIGemsPopup::visitShop = &UIShop::VisitRoutine;
}

}  // namespace game
