#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

// Lets its object drop in from above when the screen begins.
class UILogoAppear final : public Component {
public:
    void OnStarted() override;
};

// Lets its object pop up a little whenever it is enabled.
class EnableScaler final : public Component {
public:
    void OnEnabled() override;
};

// Shows "coming soon" over a locked control. The control's click calls ComingSoonUpdate.
class UISoonInitter final : public Component {
public:
    Vec3 soonShift{0};                              // pixels from the control to the effect
    const Template* animationComingSoon = nullptr;  // lives for three seconds

    void ComingSoonUpdate();
};

}  // namespace game
