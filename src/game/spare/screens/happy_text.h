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

// Shows praise for the player over the place of what he did.
class UIHappyText final : public Component {
public:
    static inline Ref<UIHappyText> instance;  // the first one that was created

    Ref<Camera> cam;
    Ref<RectTransform> canvasRect;
    Ref<UITextAnnouncer> announcer;  // shows the texts
    Ref<ParticleSystem> effect;      // plays at the praised place; may be null

    // Shows a random praise when `happy`, otherwise `text`; over `position` in the world, or else at the
    // announcer's usual place.
    void PlaceText(Vec3 position, bool happy, const std::string& text = "");
    void PlaceText(bool happy, const std::string& text = "");

    void OnCreated() override;
};

}  // namespace game
