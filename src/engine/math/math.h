#pragma once
#define GLM_ENABLE_EXPERIMENTAL
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

// The space of the game: left-handed, Y up, +Z forward, +X right, angles in degrees.
// Only the projection matrix converts it to the space of the graphics card.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;
using Quat = glm::quat;

inline constexpr Vec3 kUp{0, 1, 0};
inline constexpr Vec3 kForward{0, 0, 1};
inline constexpr Vec3 kRight{1, 0, 0};
inline constexpr Vec3 kZero{0, 0, 0};
inline constexpr Vec3 kOne{1, 1, 1};
inline const Quat kNoRotation{1, 0, 0, 0};
inline constexpr float kPi = 3.14159265358979f;

// Vectors shorter than this have no direction.
inline constexpr float kShortestDirection = 1e-5f;

inline float Radians(float degrees) { return degrees * (kPi / 180.0f); }
inline float Degrees(float radians) { return radians * (180.0f / kPi); }
inline float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
inline float Lerp(float from, float to, float part) { return from + (to - from) * Clamp01(part); }
inline Vec3 Lerp(Vec3 from, Vec3 to, float part) { return from + (to - from) * Clamp01(part); }
// Where `value` lies between the two ends, 0 to 1; 0 when they are equal.
inline float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

// Zero, and not NaN, for vectors too short to have a direction.
inline Vec3 Normalized(Vec3 v) {
    const float length = glm::length(v);
    return length < kShortestDirection ? kZero : v / length;
}
inline Vec2 Normalized(Vec2 v) {
    const float length = glm::length(v);
    return length < kShortestDirection ? Vec2(0) : v / length;
}
inline bool IsFinite(Vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }
inline bool IsFinite(Quat q) {
    return std::isfinite(q.x) && std::isfinite(q.y) && std::isfinite(q.z) && std::isfinite(q.w);
}

// Turns of `degrees` about an axis; a positive turn about Y takes forward to the right.
Quat AngleAxis(float degrees, Vec3 axis);
// Euler angles in degrees, applied about Z, then X, then Y.
Quat FromEuler(Vec3 degrees);
inline Quat Yaw(float degrees) { return AngleAxis(degrees, kUp); }
// The angles of FromEuler, each in [0, 360).
Vec3 ToEuler(Quat rotation);
// The rotation whose forward looks along `forward`; none for a vector without direction.
Quat LookRotation(Vec3 forward, Vec3 up = kUp);
// Turns from one rotation towards the other by at most `maxDegrees`.
Quat RotateTowards(Quat from, Quat to, float maxDegrees);
// The unsigned angle between two directions, in degrees.
float Angle(Vec3 from, Vec3 to);
// The shortest signed turn from one angle to another, in (-180, 180].
float DeltaAngle(float from, float to);
float MoveTowards(float from, float to, float maxStep);
Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep);
// Eases towards a target without overshoot; `velocity` is kept by the caller between calls.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float delta);
Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float smoothTime, float delta);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // 0xRRGGBB
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
    }
    static Color FromHsv(float hue, float saturation, float value);
};
Color Lerp(Color from, Color to, float part);

inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kBlack{0, 0, 0, 1};
inline constexpr Color kClear{0, 0, 0, 0};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
};

// Axis-aligned box.
struct Bounds {
    Vec3 min{0}, max{0};
    Vec3 Center() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    void Include(Vec3 point) { min = glm::min(min, point), max = glm::max(max, point); }
};
// The box around a box that was moved, turned and stretched.
Bounds Moved(const Bounds& bounds, const Mat4& by);

// Where something stands and how it is turned.
struct Pose {
    Vec3 position{0};
    Quat rotation{1, 0, 0, 0};
};

}  // namespace engine
