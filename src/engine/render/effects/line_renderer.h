#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/render/drawing/moving_place.h"
#include "engine/render/effects/gradient.h"
#include "engine/render/renderer.h"

namespace engine {

// A band through points that always turns its broad side to the camera. Without a material it is drawn unlit,
// and as transparent as its colour's alpha says.
class LineRenderer final : public Renderer {
public:
    LineRenderer() { castsShadows = false; }

    std::vector<Vec3> points;
    bool inWorldSpace = true;  // if not, the points lie in the object's space and follow it
    bool closed = false;       // the last point is joined to the first
    float width = 0.1f;        // metres
    Curve widthAlong;          // times the width, from the first point (0) to the last (1); 1 without keys
    Gradient color;            // from the first point to the last
    float textureRepeat = 0;   // metres for each repetition of the texture; 0 stretches it along the whole
    float textureShift = 0;    // repetitions by which the texture is shifted along the line

    Bounds WorldBounds() const override;

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override;

    MovingPlace place_;
};

}  // namespace engine
