#include "engine/tweens/object_tweens.h"
#include "game/level_shop/proposal_screen.h"

namespace game {
namespace {
constexpr float kAppearDelay = 1.5f, kBeckonDelay = 2;  // seconds
}

// --- continue

void ShopContinueButton::Prepare(float delay) {
    Object().SetActive(true);
    button->Object().SetActive(false);
    appeared_ = fading_ = false;
    delayTimer_ = delay;
}

void ShopContinueButton::OnFrame() {
    if (!appeared_) {
        delayTimer_ -= Time::Delta();
        if (delayTimer_ < 0) Appear();
    }
    if (!fading_) return;
    fadeTimer_ += Time::Delta();
    text->SetAlpha(fadeAmplitude * std::cos(fadeTimer_ * fadeFrequency) + 0.7f);
}

void ShopContinueButton::Appear() {
    if (std::exchange(appeared_, true)) return;
    SingletonTimer::AddTimer(kAppearDelay, this, [this] {
        SceneObject& object = button->Object();
        object.SetActive(true);
        object.SetLocalScale(0.6f);
        tween::Scale(object, 1, 0.3f);
    });
    SingletonTimer::AddTimer(kBeckonDelay, this, [this] { fading_ = true; });
}

void ShopContinueButton::SetInteractable(bool interactable) { button->SetInteractable(interactable); }

// --- more money

void ShopMoneyButton::SetAmount(int amount) { text->text = "+" + std::to_string(amount); }

void ShopMoneyButton::SetInteractable(bool interactable) {
    button->SetInteractable(interactable && !hidden_);
}

void ShopMoneyButton::Appear(int amount) {
    hidden_ = false;
    SetAmount(amount);
    SetInteractable(true);
    Object().SetActive(true);
    Object().SetLocalScale(0.5f);
    tween::Scale(Object(), 1, 0.5f).SetEase(Ease::OutCirc);
}

void ShopMoneyButton::Reappear(int amount) {
    SetInteractable(false);
    Sequence swap(&Object());
    swap.Append(tween::Scale(Object(), 0.5f, 0.5f).SetEase(Ease::InCirc))
        .AppendCallback([this] { Object().SetActive(false); })
        .AppendInterval(1)
        .AppendCallback([this, amount] {
            SetAmount(amount);
            Object().SetActive(true);
            Object().SetLocalScale(0.6f);
        })
        .Append(tween::Scale(Object(), 1, 0.6f).SetEase(Ease::InOutSine))
        .AppendCallback([this] { SetInteractable(true); });
}

void ShopMoneyButton::Disappear(float scale, float seconds, Ease ease) {
    hidden_ = true;
    SetInteractable(false);
    tween::Kill(&Object());
    tween::Scale(Object(), scale, seconds).SetEase(ease).OnComplete(this, [this] {
        Object().SetActive(false);
    });
}

}  // namespace game
