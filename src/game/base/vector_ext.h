#pragma once
#include "game/base/math_ext.h"
#include "game/base/vector2z.h"

// The rarer operations on vectors, directions and angles; the common ones are in math_ext.h.
namespace game {

// --- coordinates
inline Vec3 Set(Vec3 v, Vec2 flat) { return {flat, v.z}; }
inline Vec3 Set(Vec3 v, Vector2z ground) { return {ground.x, v.y, ground.z}; }
inline Vec2 IncX(Vec2 v, float by) { return {v.x + by, v.y}; }
inline Vec2 IncY(Vec2 v, float by) { return {v.x, v.y + by}; }
inline Vec3 IncX(Vec3 v, float by) { return {v.x + by, v.y, v.z}; }
inline Vec3 IncZ(Vec3 v, float by) { return {v.x, v.y, v.z + by}; }
inline Vec3 MultX(Vec3 v, float by) { return {v.x * by, v.y, v.z}; }
inline Vec3 MultY(Vec3 v, float by) { return {v.x, v.y * by, v.z}; }
inline Vec2 ToVector2(Vector2z ground) { return {ground.x, ground.z}; }

// --- lengths; a vector of length 0 stays as it is
template <typename Vector>
Vector SetLength(Vector v, float length) {
    const float now = glm::length(v);
    return now > 1e-5f ? v * (length / now) : v;
}
template <typename Vector>
Vector IncLength(Vector v, float by) {
    return SetLength(v, glm::length(v) + by);
}
template <typename Vector>
Vector ClampLength(Vector v, float longest) {
    return glm::length(v) > longest ? SetLength(v, longest) : v;
}

inline float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// --- rotations, in degrees
inline Quat EulerZ(float angle) { return FromEuler({0, 0, angle}); }
Quat RotateTo(Vec2 along, float shift = 0);                // about Z, from +X to the direction
Quat RotateTo(Vector2z along, float shift, int sign);      // about Y; with `sign` -1 from +X to the direction
float RotToTar(float angle, float target, float maxStep);  // turns `angle` the shorter way

// As InConeXZ, for points and directions in a plane.
bool InCone(Vec2 relativePoint, float distance, float angle, Vec2 forward);

// As above, but `forward` is a direction in space; the point lies in the plane of X and Y.
bool InCone(Vec2 relativePoint, float distance, float angle, Vec3 forward);

// --- colours
inline Color Reverse(Color color) { return {1 - color.r, 1 - color.g, 1 - color.b, color.a}; }

// --- numbers
inline bool InBetween(float f, float a, float b) { return f >= std::min(a, b) && f <= std::max(a, b); }
// Rounds to a multiple of `roundBy`, towards zero.
inline int Round(int num, int roundBy) { return roundBy == 0 ? 0 : num / roundBy * roundBy; }
// A wave of 2 / frequency seconds that starts at its lowest.
float WaveFromZero(float time, float average, float amplitude, float frequency);

}  // namespace game
