#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/reward.h"
#include "game/ui/window/window.h"
#include "game/widgets/button.h"

namespace game {

// What a gem rush brought, and the offer to multiply it for an advert.
class UIGemRushScreen final : public UIWindow {
public:
    Ref<SceneObject> content;  // all that is seen
    Ref<RectTransform> collectedRT;
    Ref<Image> shade;
    Ref<Image> rewardImage;
    Ref<Text> rewardCollectedText;
    Ref<Image> buttonImage;  // these two stand above the button that multiplies
    Ref<Text> rewardButtonText;
    Ref<Text> nothanksText;
    Ref<UIButton> claimBtn, claimMultiplyBtn;
    Ref<Text> claimMultiplyBtnText;
    Ref<CanvasGroup> myCanvas;

    // Called by the buttons; the second one after the advert was watched.
    void OnClaim();
    void OnClaimx3();

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // coming back would grant the rewards again
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    static void SetRewardImage(Image& image, RewardType rewardType);
    static int ClaimMultiplier();
    void HideButton(UIButton& button);
    void HideButtons();
    void AppearClaimButton(UIButton& button);

private:
    Routine AppearPlainClaim();
    Routine Multiply();
    Routine ShowHandOver(RewardItem item);
    bool Claim();  // false when it was claimed already

    std::vector<RewardPtr> rewards_;
    int collectedAmount_ = 0;
    bool isClaimed_ = true;
    float shadeAlpha_ = 0, captionAlpha_ = 0;  // alpha of the shade and of nothanksText at rest
};

}  // namespace game
