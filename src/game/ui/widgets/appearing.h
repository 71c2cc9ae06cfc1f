#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class RectTransform;
struct Template;
}  // namespace engine

namespace game {

class UITextAnnouncer;

// Praises the player over the thing he did.
class UIHappyText final : public Component {
public:
    static inline Ref<UIHappyText> instance;  // the first to wake

    Ref<Camera> cam;
    Ref<RectTransform> canvasRect;
    Ref<UITextAnnouncer> announcer;  // has the texts

    // Some praise when `happy`, else the text; over a point of the world or where the texts are.
    void PlaceText(Vec3 position, bool happy, const std::string& text = "");
    void PlaceText(bool happy, const std::string& text = "");

    void OnCreated() override;
};

// Drops in from above when the screen begins.
class UILogoAppear final : public Component {
public:
    void OnStarted() override;
};

// Pops up a little whenever it is enabled.
class EnableScaler final : public Component {
public:
    void OnEnabled() override;
};

// Tells over a locked control that it is still to come. For the control's click.
class UISoonInitter final : public Component {
public:
    Vec3 soonShift{0};                              // from the control to the effect
    const Template* animationComingSoon = nullptr;  // lives for three seconds

    void ComingSoonUpdate();
};

}  // namespace game
