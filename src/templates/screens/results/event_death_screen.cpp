#include "game/screens/results/event_death_screen.h"

#include "game/core/text/localized_constants.h"
#include "templates/screens/results/result_screen_parts.h"

namespace game {
namespace {
const LocalizedString kEventFailed{"loc_contract_failed", "FAILED!"};
const LocalizedString kRetry{"loc_event_retry", "TRY AGAIN"};
}  // namespace

void AddEventDeathScreen(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "Event death").Stretch();
    RectTransform& content = AddRect(window, "Content").Stretch();
    Image& shade = AddShade(content);
    RectTransform& column = AddSafeColumn(content);
    Text& event = AddHeadline(column, "", 210, kBigText);
    Text& failed = AddHeadline(column, kEventFailed, 330, kTitleText, Color::Hex(0xFF7A8E));
    Image& skull = AddIcon(column, "skull", 320, {0.5f, 1}, {0, -580});

    RectTransform& cards = AddRect(column, "Cards").SetAnchors({0.5f, 0}).SetSizeDelta({210, 76});
    Text& amount = AddCounter(cards.SetAnchoredPosition({0, 640}), "ticket");
    UIButton& retry = AddButton(AddKeyPlace(column, "Retry", 480), {.label = kRetry, .icon = "refresh"});
    UIButton& leave = AddButton(AddKeyPlace(column, "Leave", 270, {400, 140}),
                                {.label = kLeave, .icon = "exit", .look = kBlueKey, .textSize = kBodyText});
    // They appear while the player's thumb may still be steering.
    retry.waitsForCalm = leave.waitsForCalm = true;
    retry.disabledTint = leave.disabledTint = kWhite;
    leave.leadsBack = true;
    window.Object().AddComponent<UIEventDeathScreen>([&](UIEventDeathScreen& screen) {
        screen.content = &content.Object();
        screen.shade = &shade;
        screen.contractText = &event;
        screen.failedText = &failed;
        screen.failedImage = &skull;
        screen.retryButton = &retry;
        screen.exitButton = &leave;
        screen.cards = &cards.Object();
        screen.cardAmount = &amount;
    });
}

}  // namespace game
