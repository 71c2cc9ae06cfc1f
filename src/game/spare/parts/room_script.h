#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Shows whoever builds a level a room and the way through it, while the engine's DebugLines are on.
class RoomScript final : public Component {
public:
    float rotateBy = 0;       // degrees about the vertical
    Vec3 scale{0};            // the size of the room, metres
    int enter = 0, exit = 0;  // points by number
    int center = -1;          // -1: the middle

    // In halves of the room's size: five rows of three, from 1 at the front left to 15 at the back right. Any
    // other number is the middle.
    static Vec2 GetPoint(int n);

    void OnLateFrame() override;
};

}  // namespace game
