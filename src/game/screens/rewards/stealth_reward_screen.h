#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "game/core/types/reward.h"
#include "game/ui/window/window.h"

namespace game {

class UIRewardChestVisual;

// The case of a stealth level: it flies in, opens, and pays its money. The player taps nothing.
class UIStealthRewardScreen final : public UIWindow {
public:
    Ref<Image> shadeImage;
    Ref<RectTransform> flyOutCasePosition;  // the case comes from here
    Ref<RectTransform> casesHolder;
    Ref<UIRewardChestVisual> case_;
    Ref<SceneObject> fxMoney;

    Event<> EventCaseClosed;

    void Init() override {}
    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // coming back would make a new reward
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
    void OnCaseStartClose();

private:
    Routine FlyIn();
    void CloseScreen();

    RewardPtr reward_;
};

}  // namespace game
