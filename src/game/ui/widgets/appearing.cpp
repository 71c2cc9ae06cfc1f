#include "game/ui/widgets/appearing.h"

#include <array>

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/random_ext.h"
#include "game/ui/hud/text_announcer.h"
#include "game/ui/widgets/ui_camera.h"

namespace game {
namespace {

constexpr std::array kHappyWords{"SUCH WOW!",   "AMAZING!", "EXCELLENT!", "DAAAAAMN!!", "OMG!",
                                 "INCREDIBLE!", "NOICE!",   "WONDERFUL!", "BUT HOW?!",  "UNSTOPPABLE!",
                                 "FANTASTIC!",  "SIC!",     "GODLIKE!",   "AWESOME!"};
constexpr Vec3 kAbove{0, 0.2f, 0};  // world units from the thing to its praise

constexpr float kLogoStart = 1400;                 // anchored y, canvas units
constexpr float kLogoFall = 0.3f, kLogoSwing = 1;  // seconds
constexpr float kSoonTime = 3;

std::string Words(bool happy, const std::string& text) { return happy ? ReturnRandom(kHappyWords) : text; }

}  // namespace

void UIHappyText::OnCreated() {
    if (!instance) instance = this;
}

void UIHappyText::PlaceText(Vec3 position, bool happy, const std::string& text) {
    announcer->Show(Words(happy, text), kWhite, false,
                    UICamera::GetAnchorPos(*canvasRect, *cam, position + kAbove));
}

void UIHappyText::PlaceText(bool happy, const std::string& text) {
    announcer->Show(Words(happy, text), kWhite, false);
}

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
