#include "game/character/reflection_text.h"

#include "engine/render/effects/world_text.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/game_view.h"

namespace game {
namespace {
constexpr float kFirstScale = 0.3f;
}

void ReflectionText::OnCreated() {
    scale_ = Object().LocalScale();
    SetAlpha(0);
}

void ReflectionText::SetAlpha(float alpha) { text->color.a = alpha; }

void ReflectionText::OnCameraFrame() {
    if (GameView::mount) Object().SetRotation(GameView::mount->Rotation());
}

void ReflectionText::AppearWithAnimation(Vec3 localPosition) {
    flight_.Kill();
    Object().SetLocalPosition(localPosition);
    Object().SetLocalScale(kFirstScale);
    SetAlpha(1);
    flight_ = Sequence(&Object());
    flight_.Append(tween::Scale(Object(), scale_, scalingTime).SetEase(scalingEase))
        .AppendInterval(delayBeforeFadeOut)
        .Append(tween::MoveLocalBy(Object(), kUp * moveUp, animationTime).SetEase(moveUpEase))
        .Join(tween::Value(this, 1.0f, 0, animationTime, [this](float alpha) {
                  SetAlpha(alpha);
              }).SetEase(alfaFadingEase));
    flight_.OnComplete(this, [this] {
        SetAlpha(0);
        EventReleased(*this);
    });
}

}  // namespace game
