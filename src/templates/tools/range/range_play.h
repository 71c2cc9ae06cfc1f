#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/level/flow/controls_controller.h"

namespace game {

// Plays in a level without a flow: the hero walks as soon as the player touches the stick, and gets up again
// by himself.
class RangePlay final : public Component {
public:
    void ShowNextHero();  // changes to the next hero's look and weapon, without saving it
    void DropCrate();     // in front of the hero

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void OnDeath();

    ControlsController controls_;
    int shown_ = 0;  // place in the list of all heroes
};

}  // namespace game
