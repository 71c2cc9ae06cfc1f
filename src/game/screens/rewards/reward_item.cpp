#include "game/screens/rewards/reward_item.h"

#include "game/widgets/entrances.h"

namespace game {

Routine UIRewardItemBase::AppearAnimation() { co_await NextTick(); }

Routine UIRewardItemBase::DisappearAnimation() { co_await ShrinkAway(Object(), 0.3f, 0.3f, Ease::InBack); }

}  // namespace game
