#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class LineRenderer;
}

namespace game {

// A cable from its object to another, which swings as it is dragged along.
class Wire final : public Component {
public:
    Ref<SceneObject> endPoint;
    Ref<LineRenderer> line;
    int segments = 12;
    float sag = 9;  // units a second, each second, downwards

    void OnLateFrame() override;

private:
    std::vector<Vec3> before_;  // where the points were a tick ago
};

}  // namespace game
