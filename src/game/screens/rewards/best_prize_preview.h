#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"

namespace game {

// Teases with the best thing that the chest may hold, and says how likely it is.
class UIBestPrizePreview : public Component {
public:
    int minProbabilityPercents = 0;  // the preview is shown only for higher chances
    Ref<Text> chanceText;
    Ref<Image> bestPrizeIcon;
    Ref<SceneObject> anyHero;  // optional; replaces the icon when the prize may be any hero
    Ref<RectTransform> cardRectTransform;
    Ref<Image> cardShadow;
    Ref<Image> arrow;                                          // optional; points at the card
    float cardDisappearOffsetY = 40, cardAppearOffsetY = -50;  // canvas units
    float arrowFadeInHeight = 44.2f, arrowJumpHeight = 46.8f;

    bool ShouldAppear(float percentage) const {
        return static_cast<float>(minProbabilityPercents) < percentage;
    }
    // `percent` is a whole number.
    void Build(const RewardItem& bestPrizeItem, float percent, bool withArrow);
    Routine AppearRoutine();
    Routine DisappearRoutine();

    void OnCreated() override;

protected:
    virtual void SetIcon(const RewardItem& bestPrizeItem);
    void ShowTokens();

private:
    void ArrowAppear(float delay, float seconds);
    Routine ArrowIdleDance(float delay);
    void HideArrow(float seconds);

    bool hasArrow_ = false;
    float restY_ = 0, shadowAlpha_ = 1;
    Vec3 arrowRest_{0};
    RoutineHandle arrowRoutine_;
};

// The preview on the chest screen. The prize may also be a spin of the roulette.
class UIBestPrizeAdChestPreview final : public UIBestPrizePreview {
public:
    Ref<Image> spinImage;
    std::shared_ptr<Sprite> heroImage;  // for any hero

protected:
    void SetIcon(const RewardItem& bestPrizeItem) override;
};

}  // namespace game
