#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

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
