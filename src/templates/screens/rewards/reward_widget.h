#pragma once
#include "game/screens/rewards/reward_widget.h"
#include "templates/widgets/look.h"

namespace game {

struct RewardWidgetLook {
    float icon = 76;         // the icon's width in canvas units
    float text = kBodyText;  // text size of the amount
    bool below = false;      // the amount stands under the icon instead of beside it
};

// Makes the place show one item of a reward, from its left edge on or, with `below`, in its middle.
template <typename Widget = RewardWidget>
Widget& AddRewardWidget(RectTransform& place, const RewardWidgetLook& look = {});
extern template RewardWidget& AddRewardWidget(RectTransform&, const RewardWidgetLook&);
extern template RewardWidgetWithPrefix& AddRewardWidget(RectTransform&, const RewardWidgetLook&);
// The icon of a hero whom the player sees only when he wins him.
void AddUnknownHero(RectTransform& place, float size, Vec2 position = Vec2(0));

}  // namespace game
