#include "game/weapons/modifications/wire.h"

#include "engine/core/time.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kSwing = 0.9f;  // of a point's movement that is left a tick later
constexpr int kTightening = 4;  // rounds in which the points are drawn together
}  // namespace

void Wire::OnLateFrame() {
    const Vec3 start = Object().Position();
    const Vec3 end = endPoint ? endPoint->Position() : start;
    std::vector<Vec3>& points = line->points;
    const auto count = static_cast<size_t>(segments) + 1;
    if (points.size() != count) {
        points.assign(count, start);
        before_ = points;
    }
    const float delta = Time::Delta();
    for (size_t i = 0; i < count; ++i) {
        const Vec3 now = points[i];
        points[i] += (now - before_[i]) * kSwing - kUp * (sag * delta * delta);
        before_[i] = now;
    }
    const float length = glm::distance(start, end) / static_cast<float>(segments);
    for (int round = 0; round < kTightening; ++round) {
        points.front() = start;
        points.back() = end;
        for (size_t i = 1; i < count; ++i) {
            const Vec3 way = points[i] - points[i - 1];
            const Vec3 pull = Normalized(way) * (glm::length(way) - length) * 0.5f;
            points[i - 1] += pull;
            points[i] -= pull;
        }
    }
    points.front() = start;
    points.back() = end;
}

}  // namespace game
