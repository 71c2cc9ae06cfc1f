#include "game/screens/rewards/reward_item.h"

#include <algorithm>

#include "game/widgets/entrances.h"

namespace game {

Routine UIRewardItemBase::AppearAnimation() { co_await NextTick(); }

Routine UIRewardItemBase::DisappearAnimation() {
    const float smallest = std::min(0.3f, Object().LocalScale().x);  // a spin's card is out of sight already
    co_await ShrinkAway(Object(), smallest, 0.3f, Ease::InBack);
}

}  // namespace game
