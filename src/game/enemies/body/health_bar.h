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
    // Set by templates. Fill and glow are one unit long and as wide as the bar is when it is full.
    Ref<SpriteRenderer> background, fill, glow;
    std::vector<Ref<SpriteRenderer>> visualSprites;  // fade with the bar
    float width = 1;                                 // units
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
    // Shows the strip from one part of the bar's length to another, 0 being the empty end and 1 the full one.
    void ShowRange(SpriteRenderer& strip, float from, float to) const;

    std::vector<Ref<SpriteRenderer>> fadeTargets_;
    float currentHealth_ = 1;
};

}  // namespace game
