#pragma once
#include <memory>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
struct Sprite;
}  // namespace engine

namespace game {

// A marker that stands at the edge of the screen, on the side where its target is, while the target is out of
// sight or close to the edge.
class UIMarker : public Component {
public:
    struct Model {
        Ref<SceneObject> Target;
        std::shared_ptr<Sprite> Icon;
        Ref<RectTransform> CanvasRectTransform;  // the area that it stays in
    };

    Ref<CanvasGroup> canvasGroup;  // its visible part
    Ref<Image> icon;
    float borderX = 0.15f, borderY = 0.15f;  // margin at each edge, as a fraction of half the width or height
    float appearTime = 0.5f;                 // seconds
    float disappearTime = 0.3f;              // seconds

    void SetModel(Model model);
    void HideAndDestroy();

    void OnStarted() override;
    void OnWidgetFrame() override;

private:
    void Appear();
    void Disappear();

    Model model_;
    bool isOutside_ = false;
};

// Points at people who are about to turn into zombies, and fills up as their time runs out.
class UIMarkerHostageGroup final : public UIMarker {
public:
    Ref<Image> mask;                  // the image that fills
    Event<> eventBounce, eventShake;  // play the template's animations

    void Bounce();                     // works only once
    void Shake();                      // works only once
    void SetProgress(float progress);  // 0 to 1

private:
    bool isBounced_ = false, isShaked_ = false;
};

}  // namespace game
