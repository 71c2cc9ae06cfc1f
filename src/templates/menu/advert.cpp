#include "game/core/text/localized_string.h"
#include "game/menu/advert_screen.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {
const LocalizedString kAdvert{"loc_advert", "AD"};
}

void AddAdvertScreen(SharedScreens& screens) {
    RectTransform& canvas = AddCanvas(screens.scene, "Advert", CanvasOrder::Advert);
    const auto [page, column] = AddScreen(canvas, "Page");
    AddBackdrop(page);
    AddIcon(column, "rays", 900, Vec2(0.5f), {0, 60}, {1, 1, 1, 0.25f});
    AddIcon(column, "film", 420, Vec2(0.5f), {0, 60});
    RectTransform& title = AddRect(column, "Title").SetAnchors({0.5f, 0.5f}).SetSizeDelta({900, 160});
    AddLabel(title.SetAnchoredPosition({0, 420}), kAdvert, kTitleText);
    RectTransform& foot = AddRect(column, "Foot").Attach({0.5f, 0}).SetSizeDelta({760, 160});
    foot.SetAnchoredPosition({0, 220});
    Text& message = AddLabel(AddRect(foot, "Message").Stretch(0, 0, 0, 70), "", kHeadText);
    Image& progress = AddBar(AddRect(foot, "Progress").Attach({0.5f, 0}).SetSizeDelta({760, 48}));
    RectTransform& close = AddRect(column, "Close").Attach({1, 1}).SetSizeDelta({116, 116});
    UIButton& closeButton =
        AddButton(close.SetAnchoredPosition({-kEdge, -kEdge}), {.icon = "cross", .look = kRedKey});
    page.Object().AddComponent<AdvertScreen>([&](AdvertScreen& screen) {
        screen.progress = &progress;
        screen.message = &message;
        screen.closeButton = &closeButton;
    });
}

}  // namespace game
