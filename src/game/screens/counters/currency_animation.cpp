#include "game/screens/counters/currency_animation.h"

#include "game/base/routines.h"
#include "game/economy/rewards/reward_manager.h"

namespace game {

void UICurrencyAnimation::Animation(const RewardItem& item, Vec3 point, const CurrencyFlight& path) {
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(item, point, path));
}
void UICurrencyAnimation::AnimationCircle(const RewardItem& item, Vec3 point) {
    Animation(item, point, CurrencyAnimations::Circle);
}
void UICurrencyAnimation::AnimationCircleFast(const RewardItem& item, Vec3 point) {
    Animation(item, point, CurrencyAnimations::CircleFast);
}
void UICurrencyAnimation::AnimationSimple(const RewardItem& item, Vec3 point) {
    Animation(item, point, CurrencyAnimations::Simple);
}

}  // namespace game
