#include "game/level_content/minigames/shade_and_blur.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/image.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/render_texture.h"

namespace game {
namespace {
constexpr float kFade = 0.3f;     // seconds
constexpr float kLongSide = 192;  // pixels of the soft picture
constexpr int kAround = 3;        // pixels

// Each pixel takes the mean colour of those around it.
Picture Soften(const Picture& sharp) {
    Picture soft(sharp.width, sharp.height);
    for (int y = 0; y < sharp.height; ++y)
        for (int x = 0; x < sharp.width; ++x)
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0, count = 0;
                for (int v = std::max(y - kAround, 0); v < std::min(y + kAround + 1, sharp.height); ++v)
                    for (int u = std::max(x - kAround, 0); u < std::min(x + kAround + 1, sharp.width); ++u)
                        sum += sharp.At(u, v)[channel], ++count;
                soft.At(x, y)[channel] = static_cast<uint8_t>(sum / count);
            }
    return soft;
}
}  // namespace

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

// Takes a new picture when the player changes the shape of his window.
void UIShadeAndBlur::OnFrame() {
    if (blurImage->Enabled() && Input::ScreenSize() != screen_) TakePicture();
}

void UIShadeAndBlur::TakePicture() {
    const Camera* level = Camera::Main();
    if (!lens || !level) return;
    screen_ = Input::ScreenSize();
    const Vec2 pixels = screen_ * (kLongSide / std::max(screen_.x, screen_.y));
    lens->targetTexture =
        std::make_shared<RenderTexture>(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    lens->Object().SetPose(level->Object().WorldPose());
    lens->fieldOfView = level->ViewAngle();
    lens->Render();
    blurImage->sprite = Sprite::Whole(std::make_shared<Texture>(Soften(lens->targetTexture->Read())));
}

void UIShadeAndBlur::Show() {
    TakePicture();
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
