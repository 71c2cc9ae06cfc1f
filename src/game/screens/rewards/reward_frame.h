#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "game/widgets/button.h"

namespace game {

// What the screens with a best prize have around their chest: a shade, a title, and the buttons of the page.
class UIBossRewardGeneralParts {
public:
    enum class ButtonLayout {
        CollectButton = 0,            // of a free page
        RewardedNoThanksButtons = 1,  // an advert, and after a while the way past it
    };

    Ref<Image> shade;
    Ref<RectTransform> logoParent;
    Ref<UIButton> rewardedButton, noThanksButton;  // optional
    Ref<UIButton> collectButton;
    ButtonLayout MyButtonLayout = ButtonLayout::CollectButton;

    // The buttons go. Shade and title stay once they have appeared, until the screen takes them down.
    void Reset();
    void Close();  // everything goes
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
    std::optional<float> shadeAlpha_;  // of its own, once it was seen
    bool isActivated_ = false;
    bool isHiding_ = false;
};

}  // namespace game
