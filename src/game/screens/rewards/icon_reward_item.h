#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/tweens/tween.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/sound/audio_places.h"
#include "game/screens/rewards/reward_item.h"
#include "game/widgets/currency_animations.h"

namespace game {

// An icon with an amount.
class UIIconRewardItem : public UIRewardItemBase {
public:
    Ref<RectTransform> rectTransform;
    Ref<Image> background;  // optional
    Ref<Image> iconImage;
    Ref<Text> amountText;  // optional
    bool shouldSetIconNativeSize = false;
    bool shouldUseBigItemIcon = false;
    bool shouldPlayIconIdleAnimation = false;  // the icon floats and sways
    bool shouldHideIconOnAmountReduce = false;
    AudioPlace appearSound = AudioPlace::UI_Result_MoneyFall;
    std::vector<Ref<SceneObject>> epicParts;       // shown when the reward costs an advert
    std::vector<Ref<SceneObject>> fadeScaleParts;  // shrink away when the amount is handed over
    float idleMoveHeight = 100;                    // canvas units
    float oneSideMoveDuration = 1;                 // seconds
    float oneSideRotationDuration = 1.6f;          // seconds
    float rotationAngle = 20;

    void Build(const UIRewardItemArgs& args) override;
    Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) override;
    Routine AppearAnimation() override;
    Routine FlyInOfferAnimation(Vec3 endPosition) override;
    Routine GiveRewardAnimation() override;

protected:
    virtual float GetAmountReduceAnimationDelay() const { return 0; }  // seconds
    virtual CurrencyFlight GetRewardShowAnimation() const { return CurrencyAnimations::Circle; }
    virtual Vec3 CalculateRewardShowInitialPosition(Vec3 worldPosition) const;
    virtual IconsDataPack::Icon GetIconImageSprite(const game::RewardItem& item, RewardIconType icon) const;

private:
    void StartIdleLoops();
    static Routine AmountReduceAnimation(Ref<UIIconRewardItem> card, float seconds);
    void ShowAmount(int amount);
    Tween FadeOut();
};

// The tokens that come in place of a hero: a prize of its own, which spins into the middle and stays there.
class UIRewardItemTokens final : public UIIconRewardItem {
public:
    using UIIconRewardItem::AppearAnimation;
    Routine AppearAnimation(Vec3 startPosition, Vec3 endPosition) override;
    Routine FlyInOfferAnimation(Vec3 endPosition) override;
};

// Shards, in the colours of the hero whom they are for.
class UIRewardItemShards final : public UIIconRewardItem {
protected:
    float GetAmountReduceAnimationDelay() const override { return 0.3f; }
    CurrencyFlight GetRewardShowAnimation() const override { return CurrencyAnimations::SmallCircle; }
    Vec3 CalculateRewardShowInitialPosition(Vec3 worldPosition) const override { return worldPosition; }
    IconsDataPack::Icon GetIconImageSprite(const game::RewardItem& item, RewardIconType icon) const override;
};

// Spins a prize's card out of the chest to where it lands.
Routine SpinIn(SceneObject& card, Vec3 startPosition, Vec3 endPosition);

}  // namespace game
