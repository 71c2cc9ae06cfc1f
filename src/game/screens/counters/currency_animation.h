#pragma once
#include "game/widgets/currency_animations.h"

namespace game {

struct RewardItem;

// Presents a reward item from a point of the canvas, for callers who do not wait for it and may be gone
// before it ends.
class UICurrencyAnimation {
public:
    static void Animation(const RewardItem& item, Vec3 point, const CurrencyFlight& path);
    static void AnimationCircle(const RewardItem& item, Vec3 point);
    static void AnimationCircleFast(const RewardItem& item, Vec3 point);
    static void AnimationSimple(const RewardItem& item, Vec3 point);
};

}  // namespace game
