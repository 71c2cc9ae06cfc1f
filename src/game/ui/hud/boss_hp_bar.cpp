#include "game/ui/hud/boss_hp_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "engine/tweens/swings.h"
#include "game/core/sound/audio_places.h"
#include "game/level/progression/level_manager.h"
#include "game/ui/widgets/lock.h"
#include "game/ui/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kSwollen = 1.2f;
constexpr float kSwellTime = 0.1f, kShakeTime = 0.4f;  // seconds
constexpr float kShakeWay = 20;                        // canvas units
constexpr float kLockTime = 1;                         // seconds
constexpr float kFlicker = 0.12f;                      // seconds
}  // namespace

void UIBossHpBar::OnCreated() { rest_ = Object().Rectangle()->AnchoredPosition(); }
void UIBossHpBar::OnStarted() {
    if (LevelManager::instance) bossImage->sprite = LevelManager::instance->GetBossAvatar();
}

void UIBossHpBar::OnFrame() {
    fadeImage->fillAmount = Lerp(fadeImage->fillAmount, barImage->fillAmount, lerpSpeed);
}

void UIBossHpBar::AnimateHealth(float current, float max) {
    barImage->fillAmount = current / max;
    RectTransform& rect = *Object().Rectangle();
    damageSequence_.Kill();
    rect.SetAnchoredPosition(rest_);  // or a row of quick hits would push it away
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
    lock->lockImage->Object().SetActive(true);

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
    if (lock->Object().ActiveInHierarchy()) lock->StartRoutine(lock->UnlockAnimation());
    tween::Kill(lockedBar.Get());
    lockedBar->fillAmount = barImage->fillAmount;
    tween::FillTo(*lockedBar, 0, kLockTime);
    PlayUiSound(AudioPlace::Unlock_Door);
}

}  // namespace game
