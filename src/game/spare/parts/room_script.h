#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Draws a room and the way through it for level designers, while the engine's DebugLines are on.
class RoomScript final : public Component {
public:
    float rotateBy = 0;       // degrees about the vertical
    Vec3 scale{0};            // the size of the room, metres
    int enter = 0, exit = 0;  // numbers of points, as in GetPoint
    int center = -1;          // -1: the middle

    // A point of the room, in halves of its size. There are five rows of three points, from 1 at the front
    // left to 15 at the back right. Any other number is the middle.
    static Vec2 GetPoint(int n);

    void OnLateFrame() override;
};

}  // namespace game
