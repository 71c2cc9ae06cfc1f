#include "templates/screens/rewards/reward_widget.h"

namespace game {
namespace {
constexpr float kSpace = 10;  // between icon and amount
}

template <typename Widget>
Widget& AddRewardWidget(RectTransform& place, const RewardWidgetLook& look) {
    Image& icon = AddIcon(place, "coin", look.icon, {look.below ? 0.5f : 0, 0.5f});
    RectTransform& amount = AddRect(place, "Amount");
    if (look.below) {
        const float height = look.text * 1.3f;
        icon.Rectangle().SetAnchoredPosition({0, height / 2});
        amount.SetAnchors({0, 0.5f}, {1, 0.5f}).SetSizeDelta({0, height});
        amount.SetAnchoredPosition({0, -look.icon / 2});
    } else {
        icon.Rectangle().SetAnchoredPosition({look.icon / 2, 0});
        amount.Stretch(look.icon + kSpace);
    }
    Text& text = AddLabel(amount, "0", look.text);
    CanvasGroup& group = place.Object().AddComponent<CanvasGroup>();
    return place.Object().AddComponent<Widget>([&](Widget& widget) {
        widget.amountText = &text;
        widget.icon = &icon;
        widget.canvasGroup = &group;
    });
}
template RewardWidget& AddRewardWidget(RectTransform&, const RewardWidgetLook&);
template RewardWidgetWithPrefix& AddRewardWidget(RectTransform&, const RewardWidgetLook&);

void AddUnknownHero(RectTransform& place, float size, Vec2 position) {
    AddIcon(place, "any_hero", size, Vec2(0.5f), position);
}

}  // namespace game
