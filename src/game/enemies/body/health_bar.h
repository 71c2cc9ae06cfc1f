#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// A bar that floats over a unit. The part just lost glows before it is gone.
class HealthBar final : public Component {
public:
    // Set by templates. The sprites of fill and glow are a metre long; this component scales them.
    Ref<SpriteRenderer> background, fill, glow;
    std::vector<Ref<SpriteRenderer>> visualSprites;  // fade with the bar
    float width = 1;                                 // metres, when full
    float animTime = 1;                              // seconds in which the lost part shrinks

    bool IsActive = true;  // false after Disappear

    void SetHealth(float health);  // from 0 to 1
    void Appear();
    void Disappear();
    void TweenFade(float endValue);
    void SetActive(bool active);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Shows the strip between two fractions of the bar's length: 0 is the empty end, 1 the full one.
    void ShowRange(SpriteRenderer& strip, float from, float to) const;

    std::vector<Ref<SpriteRenderer>> fadeTargets_;
    float currentHealth_ = 1;
};

}  // namespace game
