#include "templates/ui/confirm/confirm_popup.h"

#include "game/core/text/localized_string.h"
#include "game/ui/confirm/confirm_popup.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
const LocalizedString kShowAgain{"loc_confirm_show_again", "ASK AGAIN"};
constexpr float kTick = 84;
}  // namespace

void AddConfirmPopup(SharedScreens& screens) {
    screens.services.AddComponent<ConfirmPopupController>();
    const PopupFrame popup = AddPopup(screens.windows, "Confirm", {860, 700}, " ");
    RectTransform& lines = AddColumn(popup.body, kGap * 1.5f);
    Text& message = AddPlainText(AddPlace(lines, "Message", {0, 150}), "", kHeadText);

    RectTransform& key = AddPlace(lines, "Confirm", {460, 160});
    UIButton& confirm = AddButton(key, {.label = "0", .icon = "gem", .look = kOrangeKey});
    // In the shop, the button appears where the player has just tapped the price.
    confirm.waitsForCalm = true;

    RectTransform& again = AddPlace(lines, "Show again", {460, kTick});
    RectTransform& seen = AddSeenPart(again);
    RectTransform& box = AddRect(seen, "Box").Attach({0, 0.5f}).SetSizeDelta(Vec2(kTick));
    DrawKey(box, kBlueKey);
    Image& mark = AddIcon(box, "check", 56, Vec2(0.5f), {0, 5});
    AddPlainText(AddRect(seen, "Words").Stretch(kTick + kGap), kShowAgain, kBodyText);

    popup.close.soundType = confirm.soundType = UIButton::SoundType::None;
    popup.Fill<UIConfirmPopup>([&](UIConfirmPopup& window) {
        window.headerText = popup.panel.Object().Find("Head/Title")->GetComponent<Text>();
        window.messageText = &message;
        window.confirmButton = &confirm;
        window.costText = key.Object().GetComponentInChildren<Text>();
        window.toggle = &MakeButton(again, seen);
        window.toggleRoot = &again.Object();
        window.toggleMark = &mark.Object();
    });
}

}  // namespace game
