#pragma once
#include "game/base/singletons.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace game {

// Lies between the level and a puzzle over it: a soft picture of the level, and a shade.
class UIShadeAndBlur final : public SingletonMono<UIShadeAndBlur> {
public:
    Ref<Image> blurImage, shadeImage;  // each fills the screen
    Ref<Camera> lens;                  // disabled; takes a small picture of the level for the blur
    float defaultBlurSize = 1;         // opacity of the blurred picture, 0 to 1

    static void Appear();
    static void Disappear();

    void OnCreated() override;
    void OnFrame() override;

private:
    void TakePicture();
    void Show();
    void Hide();
    void FadeTo(float blur, float shade);

    Color shadeColor_;
    Vec2 screen_{0};  // the screen's size in pixels when the picture was taken
};

}  // namespace game
