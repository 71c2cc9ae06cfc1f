#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "game/screens/rewards/reward_item.h"

namespace game {

// The card of a hero, which spins into the middle. Its GiveRewardAnimation shows nothing, since the screen
// presents the hero.
class UIHeroCardBase : public UIRewardItemBase {
public:
    Ref<RectTransform> rectTransform;

    using UIRewardItemBase::AppearAnimation;
    Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) override;
    Routine FlyInOfferAnimation(Vec3 endPosition) override;
    Routine GiveRewardAnimation() override;
};

// The card of a new hero; in the missions' popup with the chance to win him.
class UIHeroRewardItem final : public UIHeroCardBase {
public:
    // All of them are optional.
    Ref<Image> generalIconImage;  // tells that a hero can be won
    Ref<Image> background;
    Ref<Image> heroIconImage;
    Ref<Text> percentsText;

    void Build(const UIRewardItemArgs& args) override;
    using UIHeroCardBase::AppearAnimation;
    Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) override;
    void UpdatePercentage(int cardPercents);
};

// A card with only the hero's face on a coloured ground.
class UIHeroPercentRewardItem final : public UIHeroCardBase {
public:
    Ref<Image> heroIconImage;
    Ref<Image> background;

    void Build(const UIRewardItemArgs& args) override;
};

}  // namespace game
