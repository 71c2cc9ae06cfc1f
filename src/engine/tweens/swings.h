#pragma once
#include <vector>

#include "engine/tweens/tween.h"

namespace engine {
namespace detail {
// How far out a punch is after a fraction of its time, -1 to 1.
float PunchSwing(float part, int swings, float elasticity);
int SwingCount(float seconds, int vibrato);
// The points a shake passes, the first and last being zero.
std::vector<Vec3> ShakeOffsets(int count, Vec3 strength, float randomness);
Vec3 ShakeOffset(const std::vector<Vec3>& offsets, float part);

template <typename T, typename Get, typename Set>
struct PunchMotion {
    T punch;
    int swings;
    float elasticity;
    Get get;
    Set set;
    T rest{};
    void Begin() { rest = get(); }
    void Show(float part) { set(rest + punch * PunchSwing(part, swings, elasticity)); }
};
template <typename T, typename Get, typename Set>
struct ShakeMotion {
    std::vector<Vec3> offsets;
    Get get;
    Set set;
    T rest{};
    void Begin() { rest = get(); }
    void Show(float part) { set(rest + T(ShakeOffset(offsets, part))); }
};
}  // namespace detail

namespace tween {

// Knocks a value away from where it is; it swings back and forth with less and less force. `vibrato` is the
// number of swings a second, `elasticity` how far it swings to the other side, 0 to 1. Linear by default.
template <typename T, typename Get, typename Set>
Tween Punch(const Tracked* target, Get get, Set set, T punch, float seconds, int vibrato = 10,
            float elasticity = 1) {
    return Run(target, seconds,
               detail::PunchMotion<T, Get, Set>{punch, detail::SwingCount(seconds, vibrato), elasticity,
                                                std::move(get), std::move(set)})
        .SetEase(Ease::Linear);
}

// Shakes a Vec2 or Vec3 at random and brings it back. `strength` is the farthest on each axis, `vibrato` the
// number of moves a second. Each move goes opposite to the last one, give or take up to `randomness`
// degrees (0 to 180). Linear by default.
template <typename Get, typename Set>
Tween Shake(const Tracked* target, Get get, Set set, float seconds, Vec3 strength, int vibrato = 10,
            float randomness = 90) {
    using T = std::decay_t<std::invoke_result_t<Get>>;
    return Run(target, seconds,
               detail::ShakeMotion<T, Get, Set>{
                   detail::ShakeOffsets(detail::SwingCount(seconds, vibrato), strength, randomness),
                   std::move(get), std::move(set)})
        .SetEase(Ease::Linear);
}

}  // namespace tween
}  // namespace engine
