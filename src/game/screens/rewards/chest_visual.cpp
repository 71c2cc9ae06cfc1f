#include "game/screens/rewards/chest_visual.h"

#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/screens/rewards/chest_motion.h"
#include "game/widgets/figure_window.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kChestGlow = 0.33f, kGlowExit = 0.2f, kExitWait = 0.1f, kExitTime = 0.3f;
constexpr float kMiddle = 0.75f;  // height above the ground, metres

void PlayShown(const Ref<ParticleSystem>& particles) {
    if (!particles) return;
    particles->Object().SetActive(true);
    particles->Play();
}
void StopAndHide(const Ref<ParticleSystem>& particles) {
    if (!particles) return;
    particles->StopAndClear();
    particles->Object().SetActive(false);
}
}  // namespace

void UIRewardChestVisual::OnCreated() {
    restScale_ = Object().LocalScale();
    glowRestScale_ = backGroundGlow->LocalScale();
    motion->Appeared.Add<&UIRewardChestVisual::OnChestAppeared>(this);
    motion->TopOpened.Add<&UIRewardChestVisual::OnTopOpened>(this);
    motion->Opened.Add<&UIRewardChestVisual::OnChestOpened>(this);
    if (clickParticles) clickParticles->StopAndClear();
}

void UIRewardChestVisual::ResetState() {
    tween::Kill(&Object());
    Object().SetActive(false);
    if (restScale_) Object().SetLocalScale(*restScale_);
    isAppeared_ = isOpened_ = isDisappeared_ = false;
    motion->Rest();
    HideBackgroundGlow();
    StopAndHide(caseParticles);
    StopAndHide(caseParticles2);
    StopAndHide(outsideParticles);
    if (tapAttractionGo) tapAttractionGo->SetActive(false);
    SetVisible(true);
}

Routine UIRewardChestVisual::AppearRoutine() {
    Object().SetActive(true);
    tween::Kill(backGroundGlow.Get());
    backGroundGlow->SetActive(true);
    backGroundGlow->SetLocalScale(0);
    tween::Scale(*backGroundGlow, glowRestScale_, kChestGlow);
    motion->FallIn();
    co_await Until([this] { return isAppeared_; });
    PlayShown(outsideParticles);
}

Routine UIRewardChestVisual::OpenRoutine() {
    if (outsideParticles) outsideParticles->Stop();
    motion->Open();
    PlayUiSound(AudioPlace::UI_Boss_Chest_Open);
    co_await Until([this] { return isOpened_; });
}

void UIRewardChestVisual::OnTopOpened() {
    PlayShown(caseParticles);
    PlayShown(caseParticles2);
}

Routine UIRewardChestVisual::DisappearRoutine() {
    if (isDisappeared_ || !Object().ActiveSelf()) co_return;
    isDisappeared_ = true;
    motion->Freeze();
    co_await Seconds(kExitWait);
    SceneObject& glow = *backGroundGlow;
    tween::Kill(&glow);
    tween::Scale(glow, 0, kGlowExit).OnComplete(&glow, [&glow] { glow.SetActive(false); });
    co_await tween::Scale(Object(), disappearScale, kExitTime).SetEase(Ease::InBack);
    Object().SetActive(false);
}

void UIRewardChestVisual::DisappearAtOnce() {
    isDisappeared_ = true;
    Object().SetActive(false);
}

void UIRewardChestVisual::SetVisible(bool visible) { SetSeenOnStage(Object(), visible); }

Routine UIRewardChestVisual::DelayedShow() {
    co_await Seconds(0.3f);
    SetVisible(true);
}

void UIRewardChestVisual::HideBackgroundGlow() {
    tween::Kill(backGroundGlow.Get());
    backGroundGlow->SetActive(false);
}

void UIRewardChestVisual::PlayClickAnimation() {
    motion->Click();
    if (clickParticles) clickParticles->Play();
}

void UIRewardChestVisual::SetTapAttractionActive(bool active) {
    if (tapAttractionGo) tapAttractionGo->SetActive(active);
    motion->SetAttracting(active);
}

Vec3 UIRewardChestVisual::PlaceOnScreen() const {
    return window->PointOnScreen(Object().ToWorld(kUp * kMiddle));
}

}  // namespace game
