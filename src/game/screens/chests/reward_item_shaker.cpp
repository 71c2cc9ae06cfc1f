#include "game/screens/chests/reward_item_shaker.h"

#include "engine/tweens/object_tweens.h"

namespace game {

void UIRewardItemShaker::Shake() {
    SceneObject& number = numberText->Object();
    tween::Kill(&number);
    number.SetLocalScale(1.4f);
    tween::Scale(number, 1, 0.7f).SetDelay(0.3f).SetEase(Ease::OutCirc);
}

}  // namespace game
