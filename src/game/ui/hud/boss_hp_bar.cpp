#include "game/ui/hud/boss_hp_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "engine/tweens/swings.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/lock.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kSwollen = 1.2f;
constexpr float kSwellTime = 0.1f, kShakeTime = 0.4f;  // seconds
constexpr float kShakeWay = 20;                        // canvas units
constexpr float kLockTime = 1;                         // seconds
constexpr float kFlicker = 0.12f;                      // seconds
}  // namespace

void UIBossHpBar::OnStarted() {
    if (std::shared_ptr<Sprite> portrait = findPortrait ? findPortrait() : nullptr)
        bossImage->sprite = std::move(portrait);
}

void UIBossHpBar::OnFrame() {
    if (Time::Delta() == 0) return;
    fadeImage->fillAmount = Lerp(fadeImage->fillAmount, barImage->fillAmount, lerpSpeed);
}

void UIBossHpBar::AnimateHealth(float current, float max) {
    barImage->fillAmount = current / max;
    RectTransform& rect = *Object().Rectangle();
    damageSequence_.Kill();
    if (!rest_) rest_ = rect.AnchoredPosition();
    rect.SetAnchoredPosition(*rest_);  // otherwise quick hits would push the bar away
    damageSequence_ = Sequence(this);
    damageSequence_.Append(tween::Scale(Object(), kSwollen, kSwellTime).SetEase(Ease::InCubic));
    damageSequence_.Append(tween::Scale(Object(), 1, kShakeTime).SetEase(Ease::OutQuart));
    damageSequence_.Join(tween::Shake(
                             &rect, [&rect] { return rect.AnchoredPosition(); },
                             [&rect](Vec2 at) { rect.SetAnchoredPosition(at); }, kShakeTime, Vec3(kShakeWay))
                             .SetEase(Ease::OutQuart));
}

// --- shielded

void UIBossHpBarTesla::OnStarted() {
    UIBossHpBar::OnStarted();
    lock->Object().SetActive(false);
    lockedBar->fillAmount = 0;
    foreGroundParticles->alpha = 0;
    hintText->SetAlpha(0);
}

void UIBossHpBarTesla::SetLock() {
    const float health = Clamp01(barImage->fillAmount);
    const Vec2 start = startBar->AnchoredPosition(), end = endBar->AnchoredPosition();
    RectTransform& place = *lock->Object().Rectangle();
    place.SetAnchoredPosition(glm::mix(start, end, health));
    lock->Object().SetActive(true);
    lock->Close();

    tween::Kill(lockedBar.Get());
    lockedBar->fillAmount = 0;
    tween::FillTo(*lockedBar, health, kLockTime);
    tween::Kill(foreGroundParticles.Get());
    tween::Fade(*foreGroundParticles, 1, kFlicker).SetLoops(kEndless, Loop::BackAndForth);
    tween::Kill(hintText.Get());
    tween::Fade(*hintText, 1, kLockTime).SetLoops(kEndless, Loop::BackAndForth);
    PlayUiSound(AudioPlace::MP5_Electrify);
}

void UIBossHpBarTesla::Unlock() {
    tween::Kill(hintText.Get());
    tween::Fade(*hintText, 0, kLockTime);
    tween::Kill(foreGroundParticles.Get());
    foreGroundParticles->alpha = 0;
    if (lock->Object().ActiveInHierarchy()) lock->Unlock();
    tween::Kill(lockedBar.Get());
    lockedBar->fillAmount = barImage->fillAmount;
    tween::FillTo(*lockedBar, 0, kLockTime);
    PlayUiSound(AudioPlace::Unlock_Door);
}

}  // namespace game
