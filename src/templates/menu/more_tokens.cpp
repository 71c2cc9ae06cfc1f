#include "game/core/text/localized_string.h"
#include "game/menu/more_tokens_popup.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {
const LocalizedString kMoreTokens{"loc_more_tokens", "MORE TOKENS?"};
const LocalizedString kClaim{"loc_claim", "CLAIM"};
constexpr Color kGlow = Color::Hex(0xFFD23F);
}  // namespace

void AddMoreTokensPopup(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "More tokens", {860, 900}, kMoreTokens);
    RectTransform& prize = AddRect(popup.body, "Prize").Stretch(0, 0, 0, 200);
    AddIcon(prize, "rays", 460, Vec2(0.5f), {0, 40}, kGlow);
    Image& token = AddIcon(prize, "token", 250, Vec2(0.5f), {0, 40});
    RectTransform& amountPlace = AddRect(prize, "Amount").SetAnchors({0.5f, 0}).SetSizeDelta({400, 120});
    Text& amount = AddLabel(amountPlace.SetAnchoredPosition({0, 64}), "20", kBigText, kSunny);
    RectTransform& claim = AddRect(popup.body, "Claim").Attach({0.5f, 0}).SetSizeDelta({520, 170});
    UIAdButton& claimButton = AddAdButton(claim, UIMoreTokensPopup::RewardedKey, kClaim);
    claimButton.disabledTint = popup.close.disabledTint = kWhite;
    popup.Fill<UIMoreTokensPopup>([&](UIMoreTokensPopup& window) {
        window.tokensAmountText = &amount;
        window.tokenIcon = &token;
        window.claimButton = &claimButton;
    });
}

}  // namespace game
