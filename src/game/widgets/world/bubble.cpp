#include "game/widgets/world/bubble.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/world/world_widget.h"

namespace game {
namespace {
constexpr float kShowTime = 0.25f, kHideTime = 0.25f;  // seconds
constexpr float kRewardDelay = 0.1f;
}  // namespace

// --- contents

void UIBubble::Init(const Model& model) {
    targetTransform_ = model.TargetTransform;
    rewardIconBig->sprite = rewardIconSmall->sprite = model.RewardIcon;
    const std::string amount = std::to_string(model.Amount);
    rewardTextBig->text = amount;
    rewardTextSmall->text = rewardPrefix + amount;
    SetUpButtons(model);
}

void UIBubble::SetUpButtons(const Model& model) {
    if (!model.HasGems && !buttons.empty()) {
        buttons.front()->Object().SetActive(false);
        buttons.erase(buttons.begin());
        if (buttons.size() == 1) buttons.front()->Object().Rectangle()->Attach({0.5f, 0});
    }
    for (const Ref<UIButton>& button : buttons) {
        auto* advert = dynamic_cast<UIAdButton*>(button.Get());
        Event<>& taken = advert ? advert->rewardedClick : button->Clicked;
        taken.Clear();
        taken.Add(this, [this, button, byAdvert = advert != nullptr] {
            EventClicked(byAdvert, button->Object().Position());
        });
        if (!advert)
            button->Object().GetComponentInChildren<Text>(true)->text = std::to_string(model.GemsPrice);
    }
}

void UIBubble::SetButtonsInteractable(bool interactable) {
    for (const Ref<UIButton>& button : buttons) button->SetInteractable(interactable);
}

// --- coming and going

void UIBubble::OnCreated() { buttonsGroup->Object().SetActive(false); }
void UIBubble::OnEnabled() { SpringUp(Object()); }
void UIBubble::OnWidgetFrame() {
    PlaceInView(Object(), (targetTransform_ ? targetTransform_->Position() : kZero) + inGamePosition);
}

void UIBubble::Show() {
    tween::Kill(&Object());
    Object().SetLocalScale(0);
    tween::Scale(Object(), 1, kShowTime).OnComplete(this, [this] { SetButtonsInteractable(true); });
}

void UIBubble::Hide() {
    SetButtonsInteractable(false);
    tween::Kill(&Object());
    tween::Scale(Object(), 0, kHideTime).OnComplete(this, [this] { Object().SetActive(false); });
}

// --- the two views

Sequence& UIBubble::StartSwitch(CanvasGroup& appearing) {
    appearing.Object().SetActive(true);
    appearing.alpha = 0;
    appearing.Object().SetLocalScale(0);
    animSequence_.Kill();
    return animSequence_ = Sequence(this);
}

void UIBubble::ShowButtons() {
    if (std::exchange(isButtonShowed_, true)) return;
    SceneObject& view = buttonsGroup->Object();
    StartSwitch(*buttonsGroup)
        .Append(tween::Fade(*rewardGroup, 0, 0.2f))
        .AppendInterval(0.05f)
        .Append(tween::Scale(view, 1, 0.3f).SetEase(Ease::OutBack))
        .Join(tween::Fade(*buttonsGroup, 1, 0.1f))
        .AppendCallback([this] { SetButtonsInteractable(true); })
        .OnComplete([this] { rewardGroup->Object().SetActive(false); });
}

void UIBubble::ShowReward() {
    if (!std::exchange(isButtonShowed_, false)) return;
    SetButtonsInteractable(false);
    SceneObject& view = rewardGroup->Object();
    StartSwitch(*rewardGroup)
        .Append(tween::Fade(*buttonsGroup, 0, 0.2f))
        .Join(tween::Scale(buttonsGroup->Object(), 0, 0.25f))
        .Join(tween::Scale(view, 1, 0.25f).SetEase(Ease::OutBack))
        .Join(tween::Fade(*rewardGroup, 1, 0.2f))
        .SetDelay(kRewardDelay)
        .OnComplete([this] { buttonsGroup->Object().SetActive(false); });
}

}  // namespace game
