#include "game/widgets/onboarding_hand.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kFadeTime = 0.5f;  // seconds
}

void UIOnboardingHand::OnCreated() {
    SetShown(false);
    if (!autoShow) return;
    Show();
    pos0_ = hand->Object().LocalPosition();
}

void UIOnboardingHand::SetShown(bool shown) {
    hand->SetEnabled(shown);
    SetEnabled(shown);
}

void UIOnboardingHand::Show() {
    hand->SetAlpha(0);
    tween::Fade(*hand, 1, kFadeTime);
    SetShown(true);
}

void UIOnboardingHand::Show(SceneObject& target, Vec3 offset) {
    Object().SetPosition(target.Position());
    this->offset = offset;
    pos0_ = Vec3(0);
    Show();
}

void UIOnboardingHand::Hide() { SetShown(false); }

void UIOnboardingHand::OnFrame() {
    timer_ += Time::Delta();
    const float swing = std::abs(WaveSin(timer_, 0, 1, frequency));
    hand->Object().SetLocalPosition(pos0_ + offset + Vec3(movementDelta * swing, 0));
}

}  // namespace game
