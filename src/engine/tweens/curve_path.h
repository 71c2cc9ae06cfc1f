#pragma once
#include <vector>

#include "engine/math/math.h"

namespace engine {

// A smooth curve through given points (Catmull-Rom). Equal steps in `part` are equal distances along it.
class CurvePath {
public:
    // A closed curve leads from the last point back to the first. Needs at least one point.
    explicit CurvePath(std::vector<Vec3> points, bool closed = false);
    Vec3 At(float part) const;  // 0 to 1
    float Length() const { return lengths_.back(); }

private:
    static constexpr int kSamplesPerSegment = 32;
    Vec3 OnSegment(int segment, float part) const;

    std::vector<Vec3> points_;
    std::vector<float> lengths_;  // along the curve, from its start to each sample
    bool closed_;
};

}  // namespace engine
