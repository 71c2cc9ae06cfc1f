#include "engine/tweens/curve_path.h"

#include <algorithm>

#include "engine/core/error.h"

namespace engine {

CurvePath::CurvePath(std::vector<Vec3> points, bool closed) : points_(std::move(points)), closed_(closed) {
    if (points_.empty()) throw Error("a path needs at least one point");
    const int segments = static_cast<int>(points_.size()) - (closed_ ? 0 : 1);
    lengths_.push_back(0);
    Vec3 last = points_.front();
    for (int segment = 0; segment < segments; ++segment) {
        for (int sample = 1; sample <= kSamplesPerSegment; ++sample) {
            const Vec3 next = OnSegment(segment, static_cast<float>(sample) / kSamplesPerSegment);
            lengths_.push_back(lengths_.back() + glm::distance(last, next));
            last = next;
        }
    }
}

Vec3 CurvePath::OnSegment(int segment, float part) const {
    const int count = static_cast<int>(points_.size());
    const auto point = [&](int index) {
        return points_[static_cast<size_t>(closed_ ? (index + count) % count
                                                   : std::clamp(index, 0, count - 1))];
    };
    const Vec3 before = point(segment - 1), from = point(segment), to = point(segment + 1),
               after = point(segment + 2);
    const float t = part, t2 = t * t, t3 = t2 * t;
    return 0.5f * (2.0f * from + (to - before) * t + (2.0f * before - 5.0f * from + 4.0f * to - after) * t2 +
                   (3.0f * from - before - 3.0f * to + after) * t3);
}

Vec3 CurvePath::At(float part) const {
    if (Length() <= 0) return points_.front();
    const float wanted = Clamp01(part) * Length();
    const auto end = std::ranges::upper_bound(lengths_.begin() + 1, lengths_.end() - 1, wanted);
    const float start = *(end - 1);
    const float within = *end > start ? (wanted - start) / (*end - start) : 0;
    const auto sample = static_cast<int>(end - lengths_.begin()) - 1;
    return OnSegment(sample / kSamplesPerSegment,
                     (static_cast<float>(sample % kSamplesPerSegment) + within) / kSamplesPerSegment);
}

}  // namespace engine
