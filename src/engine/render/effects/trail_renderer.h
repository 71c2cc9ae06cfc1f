#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/render/drawing/moving_place.h"
#include "engine/render/effects/gradient.h"
#include "engine/render/renderer.h"

namespace engine {

// The band that a moving object draws behind itself.
class TrailRenderer final : public Renderer {
public:
    TrailRenderer() { castsShadows = false; }

    float time = 0.4f;   // scaled seconds until a point of it is gone
    float width = 0.2f;  // metres
    Curve widthAlong;    // times the width, from the object (0) to the end (1); 1 without keys
    Gradient color{kWhite, kWhite.WithAlpha(0)};  // from the object to the end
    float minDistance = 0.05f;                    // metres between two points
    bool emitting = true;                         // if not, the rest of the trail fades away

    void Clear();
    int PointCount() const { return static_cast<int>(points_.size()); }
    Bounds WorldBounds() const override;

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override;
    struct Point {
        Vec3 position;
        double born;
    };
    std::vector<Point> points_;  // the oldest first

    MovingPlace place_;
};

}  // namespace engine
