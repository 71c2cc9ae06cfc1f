#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "game/widgets/button.h"

namespace game {

// What the screens with a best prize have around their chest: a shade, a title, and the buttons of the page.
class UIBossRewardGeneralParts {
public:
    enum class ButtonLayout {
        CollectButton = 0,            // for a free page
        RewardedNoThanksButtons = 1,  // the button for an advert, and after a while the one that declines it
    };

    Ref<Image> shade;
    Ref<RectTransform> logoParent;
    Ref<UIButton> rewardedButton, noThanksButton;  // optional
    Ref<UIButton> collectButton;
    ButtonLayout MyButtonLayout = ButtonLayout::CollectButton;

    // Hides the buttons. Shade and title stay once they have appeared, until the screen hides them.
    void Reset();
    void Close();  // hides everything
    Routine AppearLogoRoutine();
    Routine DisappearLogoRoutine();
    Routine AppearButtonsRoutine();
    Routine HideButtonsRoutine();
    Routine NoThanksAppearRoutine();
    void HideLogo() const;
    void HideShade() const;
    void DisableInteractable() const;
    void ActivateRewardButton() const;

private:
    std::optional<float> shadeAlpha_;  // the shade's alpha at rest, noted when it first appears
    bool isActivated_ = false;
    bool isHiding_ = false;
};

}  // namespace game
