#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"

namespace game {

struct UIRewardItemArgs {
    RewardItem item;
    bool isFree = true;       // false: it costs an advert
    bool is3DCanvas = false;  // the card stands in the world, before the camera of the interface
    Color bgColor = kClear;   // kClear: the card's usual background, mostly none
};

// A card that shows one thing the player wins. Its screen lets it appear, moves it into the row, hands its
// item over and lets it disappear, in this order.
class UIRewardItemBase : public Component {
public:
    const game::RewardItem& RewardItem() const { return args_.item; }

    virtual void Build(const UIRewardItemArgs& args) { args_ = args; }
    // From one point of the screen to another.
    virtual Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) = 0;
    virtual Routine FlyInOfferAnimation(Vec3 endPosition) = 0;
    // Plays the presentation of the item: it flies to its counter, for instance.
    virtual Routine GiveRewardAnimation() = 0;
    virtual Routine AppearAnimation();  // appears where it stands
    Routine DisappearAnimation();

protected:
    UIRewardItemArgs args_;
};

}  // namespace game
