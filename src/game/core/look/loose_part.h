#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Something worn that hangs by its upper edge and swings behind a running character, such as a cape. While
// the component is disabled, it is stiff.
class LoosePart final : public Component {
public:
    float restAngle = 24;  // degrees from the back

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    Vec3 lastPlace_{0};
    float angle_ = restAngle;
    float turn_ = 0;  // degrees a second
};

}  // namespace game
