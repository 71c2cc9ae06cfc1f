#include "game/level_content/minigames/shade_and_blur.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/render/camera.h"

namespace game {
namespace {
constexpr float kFade = 0.3f;  // seconds
}

void UIShadeAndBlur::OnCreated() {
    shadeColor_ = shadeImage->color;
    for (const Ref<Image>& image : {blurImage, shadeImage}) image->SetEnabled(false);
}

void UIShadeAndBlur::Appear() {
    if (instance) instance->Show();
}
void UIShadeAndBlur::Disappear() {
    if (instance) instance->Hide();
}

void UIShadeAndBlur::Show() {
    if (const Camera* level = lens ? Camera::Main() : nullptr) {
        lens->Object().SetPose(level->Object().WorldPose());
        lens->fieldOfView = level->fieldOfView;
        lens->Render();
    }
    for (const Ref<Image>& image : {blurImage, shadeImage}) {
        image->SetEnabled(true);
        image->SetAlpha(0);
    }
    FadeTo(defaultBlurSize, shadeColor_.a);
}

void UIShadeAndBlur::Hide() {
    FadeTo(0, 0);
    tween::Value(this, 0, 1, kFade, [](float) {}).OnComplete([this] {
        for (const Ref<Image>& image : {blurImage, shadeImage}) image->SetEnabled(false);
    });
}

void UIShadeAndBlur::FadeTo(float blur, float shade) {
    tween::Kill(this);
    for (const Ref<Image>& image : {blurImage, shadeImage}) tween::Kill(image.Get());
    tween::Fade(*blurImage, blur, kFade);
    tween::Fade(*shadeImage, shade, kFade);
}

}  // namespace game
