#include "game/events/battlepass/battle_pass_button.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_receiver.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kCatchTime = 0.3f, kFlashTime = 0.3f, kBadgeDelay = 0.5f, kBadgeTime = 0.4f;
constexpr float kCaught = 1.1f, kBadgeFrom = 0.8f;  // scales
}  // namespace

void UIBattlePassButton::OnEnabled() { Listen<&UIBattlePassButton::OnFlyIn>(UICurrencyAdder::FlyIn); }
void UIBattlePassButton::OnStarted() { bar->BarFilled.Add<&UIBattlePassButton::OnBarFilled>(this); }

void UIBattlePassButton::Setup(const Model& model) {
    bar->Setup(model.BarModel, true);
    RefreshNotifications(model.Notifications);
    RefreshGlow(model.Notifications > 0);
    lastModel_ = model;
}

void UIBattlePassButton::OnClick() {
    PlayUiSound(AudioPlace::Button_Click);
    Clicked();
}

// --- the look

void UIBattlePassButton::RefreshNotifications(int amount) {
    notifications->SetActive(amount > 0);
    notificationsNumber->text = std::to_string(amount);
}

void UIBattlePassButton::RefreshGlow(bool shouldGlow) {
    battlePassIconImage->sprite = shouldGlow ? glowIcon : nonGlowIcon;
    const Look& look = shouldGlow ? glowButton : nonGlowButton;
    buttonImage->color = look.color;
    buttonImage->style = look.style;
    button->autoScale = shouldGlow;
    button->UpdateButton();
    for (const Ref<Image>& flash : flashes) flash->SetEnabled(shouldGlow);
}

void UIBattlePassButton::OnFrame() {
    if (lastModel_.Notifications == 0 || animatingLevelUp_) return;
    glowIdleTimer_ += Time::Delta() * glowIdleFrequency;
    const float alpha = std::max(idleFlashCurve(glowIdleTimer_) * glowIdleAmplitude, 0.0f);
    for (const Ref<Image>& flash : flashes) flash->SetAlpha(alpha);
}

// --- tags

void UIBattlePassButton::OnFlyIn(UICurrencyAdder& adder, const RewardItem&, int) {
    if (!receiver->IsMine(adder)) return;
    tween::Kill(&Object());
    Object().SetLocalScale(kCaught);
    tween::Scale(Object(), 1, kCatchTime).SetEase(Ease::OutCirc);
    PlayUiSound(AudioPlace::UI_Mission_Clicked);
    FlyIn();
}

void UIBattlePassButton::AnimateFlyIn(const Model& model, bool levelUp) {
    bar->AnimateFill(model.BarModel, levelUp);
    lastModel_ = model;
}

void UIBattlePassButton::OnBarFilled() {
    bar->PauseAnimation = true;
    PlayUiSound(AudioPlace::UI_Hero_Upgraded);
    glowIdleTimer_ = 0;
    RefreshGlow(true);
    animatingLevelUp_ = true;
    for (const Ref<Image>& flash : flashes) {
        flash->SetAlpha(1);
        tween::Fade(*flash, 0, kFlashTime).SetEase(Ease::InCirc);
    }
    notifications->SetLocalScale(kBadgeFrom);
    tween::Scale(*notifications, 1, kBadgeTime)
        .SetEase(Ease::OutBack)
        .SetDelay(kBadgeDelay)
        .OnStart(this, [this] { RefreshNotifications(lastModel_.Notifications); })
        .OnComplete(this, [this] {
            animatingLevelUp_ = false;
            bar->PauseAnimation = false;
        });
}

void UIBattlePassButton::ForceEndAnimations() {
    receiver->ForceEnd();
    bar->ForceEndAnimations();
    for (const Ref<Image>& flash : flashes) tween::Kill(flash.Get(), true);
    tween::Kill(notifications.Get(), true);
}

}  // namespace game
