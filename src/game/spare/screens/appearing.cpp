#include "game/spare/screens/appearing.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {

constexpr float kLogoStart = 1400;                 // anchored y, canvas units
constexpr float kLogoFall = 0.3f, kLogoSwing = 1;  // seconds
constexpr float kSoonTime = 3;

}  // namespace

void UILogoAppear::OnStarted() {
    RectTransform& logo = *Object().Rectangle();
    const float rest = logo.AnchoredPosition().y;
    logo.SetAnchoredPosition({0, kLogoStart});
    Object().SetLocalScale({0.7f, 1.3f, 1});
    tween::MoveAnchored(logo, 1, rest, kLogoFall).SetEase(Ease::InSine);
    tween::Scale(Object(), 1, kLogoSwing).SetEase(Ease::OutElastic).SetDelay(kLogoFall);
}

void EnableScaler::OnEnabled() {
    tween::Kill(&Object());
    Object().SetLocalScale(0.9f);
    tween::Scale(Object(), 1, 0.5f).SetEase(Ease::OutBack);
}

void UISoonInitter::ComingSoonUpdate() {
    SceneObject& effect = Instantiate(*animationComingSoon, &Object());
    effect.SetPose({Object().Position() + soonShift, Object().Rotation()});
    Destroy(effect, kSoonTime);
}

}  // namespace game
