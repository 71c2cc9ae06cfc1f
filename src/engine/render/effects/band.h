#pragma once
#include <span>

#include "engine/animation/curve.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/effects/gradient.h"

namespace engine {

// A band through points that turns its broad side to the camera; what lines and trails are drawn with.
struct Band {
    std::span<const Vec3> points;
    std::span<const float> along;  // where each point lies along the band, 0 to 1
    float width = 0.1f;            // metres
    const Curve& widthAlong;
    const Gradient& color;
    float textureRepeat = 0;  // metres for each repetition; 0 stretches it along the whole band
    bool closed = false;
    float textureShift = 0;

    // Adds the band to the shape that the list has begun last.
    void Add(DrawList& list) const;
};

}  // namespace engine
