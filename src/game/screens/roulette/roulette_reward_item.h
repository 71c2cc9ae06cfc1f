#pragma once
#include "engine/canvas/rect_transform.h"
#include "game/screens/rewards/reward_item.h"

namespace game {

// The card of a spin that was won. Handing it over opens the roulette, and lasts until that has closed.
class UIRouletteRewardItem final : public UIRewardItemBase {
public:
    Ref<SceneObject> rotateRoot;  // the part that spins

    using UIRewardItemBase::AppearAnimation;
    Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) override;
    Routine FlyInOfferAnimation(Vec3 endPosition) override;
    Routine GiveRewardAnimation() override;
};

// The frame around a prize of the roulette.
class UIRouletteItemFrame final : public Component {
public:
    Ref<SceneObject> rootChosen;                        // seen while the light is on it
    Ref<SceneObject> rootTakenToHide, rootTakenToShow;  // swapped when the prize was won
    float increase = 1.15f;                             // scale while lit

    // `maxTime`: the longest that the light rests on the frame, in seconds.
    void SetFrameActivity(bool active, float maxTime);
    void GiveShake();
    void SetTaken();

    void OnEnabled() override { SetFrameActivity(false, 1); }

private:
    bool active_ = false;
};

}  // namespace game
