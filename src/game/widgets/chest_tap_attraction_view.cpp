#include "game/widgets/chest_tap_attraction_view.h"

#include "engine/canvas/rect_transform.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kHandAppearTime = 0.3f;  // seconds
constexpr float kBeckonScale = 1.2f;
constexpr float kBeckonTime = 0.6f;  // seconds of a pulse in which the ring is seen
constexpr float kHandShrink = 0.2f;
}  // namespace

void UIChestTapAttractionView::OnCreated() {
    scaleRootScaleBackup_ = scaleRoot->LocalScale();
    handLocalPositionBackup_ = handRoot->Object().LocalPosition();
    handRoot->Object().SetLocalScale(0);
}

void UIChestTapAttractionView::SetActive(bool isActive) {
    Object().SetActive(isActive);
    if (isActive) {
        if (!tween::IsRunning(scaleRoot.Get())) StartPulse();
        tween::To(
            this, [this] { return handAppearScaleMultiplier_; },
            [this](float scale) { handAppearScaleMultiplier_ = scale; }, 1, kHandAppearTime)
            .SetEase(Ease::OutBack);
        return;
    }
    timer_ = 0;
    tween::Kill(scaleRoot.Get());
    scaleRoot->SetLocalScale(scaleRootScaleBackup_);
    tween::Kill(this);
    handAppearScaleMultiplier_ = 0;
    handRoot->Object().SetLocalScale(0);
}

void UIChestTapAttractionView::StartPulse() {
    SceneObject& ring = *scaleRoot;
    ring.SetLocalScale(0);
    Sequence pulse(&ring);
    pulse.Append(tween::Scale(ring, scaleRootScaleBackup_ * kBeckonScale, 0.2f).SetEase(Ease::OutQuad));
    pulse.Append(tween::Scale(ring, scaleRootScaleBackup_, 0.1f).SetEase(Ease::InQuad));
    pulse.Append(tween::Scale(ring, scaleRootScaleBackup_ * kBeckonScale, 0.1f).SetEase(Ease::OutQuad));
    pulse.Append(tween::Scale(ring, 0, 0.2f).SetEase(Ease::InQuad));
    pulse.AppendInterval(period - kBeckonTime).SetLoops(kEndless);
}

void UIChestTapAttractionView::OnFrame() {
    timer_ += Time::Delta();
    const float way = Clamp01(WaveCos(timer_ + period * handShift, 0.5f, -0.25f, 2 / period));
    SceneObject& hand = handRoot->Object();
    const Vec3 rest = hand.Parent()->ToWorld(handLocalPositionBackup_);
    hand.SetPosition(Lerp(rest, tapTarget->Position(), way));
    hand.SetLocalScale((1 - kHandShrink * way) * handAppearScaleMultiplier_);
}

}  // namespace game
