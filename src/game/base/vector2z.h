#pragma once
#include <limits>
#include <string>

#include "game/base/game.h"

namespace game {

// A point or direction on the floor, seen from above. Heights are dropped on the way in and zero on the way
// out, so gameplay can measure distances and angles on the ground without thinking of them.
struct Vector2z {
    float x = 0, z = 0;

    constexpr Vector2z() = default;
    constexpr Vector2z(float x, float z) : x(x), z(z) {}
    constexpr Vector2z(Vec2 v) : x(v.x), z(v.y) {}
    constexpr Vector2z(Vec3 v) : x(v.x), z(v.z) {}
    constexpr operator Vec3() const { return {x, 0, z}; }

    static const Vector2z zero, one, up, down, left, right, positiveInfinity, negativeInfinity;

    float SqrMagnitude() const { return x * x + z * z; }
    float Magnitude() const { return std::sqrt(SqrMagnitude()); }
    Vector2z Normalized() const { return engine::Normalized(Vec2(x, z)); }  // zero stays zero
    void Normalize() { *this = Normalized(); }

    static float Dot(Vector2z a, Vector2z b) { return a.x * b.x + a.z * b.z; }
    // Positive when b lies to the left of a.
    static float Cross(Vector2z a, Vector2z b) { return a.x * b.z - a.z * b.x; }
    static Vector2z Lerp(Vector2z a, Vector2z b, float t) { return b * t + a * (1 - t); }  // not clamped

    friend constexpr Vector2z operator+(Vector2z a, Vector2z b) { return {a.x + b.x, a.z + b.z}; }
    friend constexpr Vector2z operator-(Vector2z a, Vector2z b) { return {a.x - b.x, a.z - b.z}; }
    friend constexpr Vector2z operator-(Vector2z a) { return {-a.x, -a.z}; }
    friend constexpr Vector2z operator*(Vector2z a, Vector2z b) { return {a.x * b.x, a.z * b.z}; }
    friend constexpr Vector2z operator/(Vector2z a, Vector2z b) { return {a.x / b.x, a.z / b.z}; }
    friend constexpr Vector2z operator*(Vector2z a, float d) { return {a.x * d, a.z * d}; }
    friend constexpr Vector2z operator*(float d, Vector2z a) { return a * d; }
    friend constexpr Vector2z operator/(Vector2z a, float d) { return {a.x / d, a.z / d}; }
    friend constexpr bool operator==(Vector2z, Vector2z) = default;

    std::string ToString(int decimals = 1) const;  // "(1.5, -3.0)"
};

inline constexpr Vector2z Vector2z::zero{0, 0};
inline constexpr Vector2z Vector2z::one{1, 1};
inline constexpr Vector2z Vector2z::up{0, 1};
inline constexpr Vector2z Vector2z::down{0, -1};
inline constexpr Vector2z Vector2z::left{-1, 0};
inline constexpr Vector2z Vector2z::right{1, 0};
inline constexpr Vector2z Vector2z::positiveInfinity{std::numeric_limits<float>::infinity(),
                                                     std::numeric_limits<float>::infinity()};
inline constexpr Vector2z Vector2z::negativeInfinity{-std::numeric_limits<float>::infinity(),
                                                     -std::numeric_limits<float>::infinity()};

}  // namespace game
