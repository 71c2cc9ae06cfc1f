#pragma once
#include "engine/math/math.h"

namespace engine {

class DrawList;

// Lines for developers, drawn over everything. While they are off, Draw does nothing.
class DebugLines {
public:
    static bool On();
    static void SetOn(bool on);  // off to begin with
    // `seconds` are scaled; with 0 the line is gone after this tick, and below 0 nothing is drawn.
    static void Draw(Vec3 from, Vec3 to, Color color = kWhite, float seconds = 0);
    static void Clear();

private:
    friend class CameraDrawer;
    static void Collect(DrawList& list);
};

}  // namespace engine
