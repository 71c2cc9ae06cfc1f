#pragma once
#include "engine/math/math.h"

namespace engine {

class DrawList;

// Lines for whoever builds the game; they are seen over everything. Nothing is kept while they are off.
class DebugLines {
public:
    static bool On();
    static void SetOn(bool on);  // off to begin with
    // `seconds` of scaled time; 0 for the next picture only, less for none.
    static void Draw(Vec3 from, Vec3 to, Color color = kWhite, float seconds = 0);
    static void Clear();

private:
    friend class CameraDrawer;
    static void Collect(DrawList& list);
};

}  // namespace engine
