#include "game/events/wheel/wheel_buttons.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/ui/transition/ui_tween_factory.h"

namespace game {
namespace {
constexpr float kExitFadeOut = 0.3f, kExitFadeIn = 0.5f;  // seconds
}

void UIWheelRouletteButtons::Init() {
    rollGroup_ = {rollButton};
    rerollGroup_ = {rerollGemsButton, rerollAdButton.Get()};
    exitCanvasGroup->alpha = 0;
    exitCanvasGroup->Object().SetActive(false);
    const auto bind = [this](UIButton& button, Kind kind) {
        button.Clicked.Add(this, [this, kind] { Click(kind); });
    };
    bind(*rollButton, Kind::Roll);
    bind(*rerollGemsButton, Kind::RerollGems);
    bind(*exitButton, Kind::Exit);
}

void UIWheelRouletteButtons::StopExitButton() { tween::Kill(exitCanvasGroup.Get()); }

void UIWheelRouletteButtons::ActivateButtonGroup(const Group& group, bool animated) {
    tween::Kill(this);
    StopExitButton();
    SceneObject& exit = exitCanvasGroup->Object();
    Sequence change;
    if (animated) {
        change = Sequence(&Object());
        change.SetId(this);
        change.Append(tween::Fade(*exitCanvasGroup, 0, kExitFadeOut));
        change.InsertCallback(kExitFadeOut, [&exit] { exit.SetActive(false); });
    } else {
        exitCanvasGroup->alpha = 0;
        exit.SetActive(false);
    }
    for (const Group* each : {&rollGroup_, &rerollGroup_}) {
        const bool isShown = each == &group;
        for (const Ref<UIButton>& button : *each) {
            SceneObject& object = button->Object();
            if (animated) {
                change.Insert(isShown ? kExitFadeOut : 0,
                              UiTweenFactory::ChangeActivationWithOvershot(object, isShown));
            } else {
                tween::Kill(&object);
                object.SetLocalScale(UiTweenFactory::GetTargetOvershotActivationChangeScale(isShown));
                object.SetActive(isShown);
            }
        }
    }
}

void UIWheelRouletteButtons::SetRolling() { ActivateButtonGroup(rollGroup_, false); }

void UIWheelRouletteButtons::SetRerolling(int price) {
    rerollPriceText->text = std::to_string(price);
    ActivateButtonGroup(rerollGroup_, true);
}

void UIWheelRouletteButtons::ShowExitButtonAnimated() {
    StopExitButton();
    exitCanvasGroup->Object().SetActive(true);
    tween::Fade(*exitCanvasGroup, 1, kExitFadeIn);
}

void UIWheelRouletteButtons::HideAllAnimated() {
    tween::Kill(this);
    StopExitButton();
    SceneObject& exit = exitCanvasGroup->Object();
    UiTweenFactory::FadeCanvasGroup(*exitCanvasGroup, false).OnComplete(&exit, [&exit] {
        exit.SetActive(false);
    });
    for (const Group* group : {&rollGroup_, &rerollGroup_})
        for (const Ref<UIButton>& button : *group)
            UiTweenFactory::ChangeActivationWithOvershot(button->Object(), false).SetId(this);
}

void UIWheelRouletteButtons::Hide() { mainCanvasGroup->alpha = 0; }

Routine UIWheelRouletteButtons::ShowRoutine() {
    co_await UiTweenFactory::ScaleFadeActivation(*mainCanvasGroup, true);
}

}  // namespace game
