#include "templates/ui/gems/gems_popup.h"

#include "game/core/text/localized_constants.h"
#include "game/ui/gems/gems_popup.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
constexpr Color kGlow = Color::Hex(0xB4E4FF);
}

void AddGemsPopup(SharedScreens& screens) {
    const PopupFrame popup =
        AddPopup(screens.windows, "Too few gems", {900, 800}, LocalizedConstants::NotEnoughGems);
    RectTransform& picture = AddRect(popup.body, "Picture").Stretch(0, 0, 0, 180);
    AddIcon(picture, "rays", 420, Vec2(0.5f), {0, 0}, kGlow);
    AddIcon(picture, "gems", 260);
    RectTransform& key = AddRect(popup.body, "Shop").Attach({0.5f, 0}).SetSizeDelta({480, 160});
    UIButton& shop = AddButton(key, {.label = LocalizedConstants::Shop, .icon = "gem"});
    popup.Fill<UIGemsPopup>([&](UIGemsPopup& window) { window.shopButton = &shop; });
}

}  // namespace game
