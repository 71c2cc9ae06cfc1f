#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Camera;
class ParticleSystem;
class RectTransform;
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
    Ref<ParticleSystem> effect;      // bursts where the thing is; may be none

    // Some praise when `happy`, else the text; over a point of the world or where the texts are.
    void PlaceText(Vec3 position, bool happy, const std::string& text = "");
    void PlaceText(bool happy, const std::string& text = "");

    void OnCreated() override;
};

}  // namespace game
