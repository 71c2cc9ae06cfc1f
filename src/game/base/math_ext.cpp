#include "game/base/math_ext.h"

#include <cstdio>

#include "game/base/vector2z.h"

namespace game {

Vec2 AngleVec(float degrees, float scale) {
    return Vec2(std::cos(Radians(degrees)), std::sin(Radians(degrees))) * scale;
}

Vec2 RotateVector(Vec2 v, float degrees) {
    const float sin = std::sin(Radians(degrees)), cos = std::cos(Radians(degrees));
    return {v.x * cos - v.y * sin, v.y * cos + v.x * sin};
}

bool InConeXZ(Vec3 relativePoint, float distance, float angle, Vec3 forward) {
    const Vec2 point = ToXZ(relativePoint), ahead = ToXZ(forward);
    if (glm::length(point) > distance) return false;
    const float lengths = glm::length(point) * glm::length(ahead);
    if (lengths < 1e-15f) return angle > 0;
    return Degrees(std::acos(std::clamp(glm::dot(point, ahead) / lengths, -1.0f, 1.0f))) < angle / 2;
}

float To180Deg(float angle) {
    if (!std::isfinite(angle) || (angle >= -179.99f && angle <= 180.01f)) return angle;
    const float turned = std::remainder(angle, 360.0f);
    return turned < -179.99f ? turned + 360 : turned;
}

float To360Deg(float angle) {
    if (!std::isfinite(angle) || (angle >= 0 && angle <= 360)) return angle;
    const float turned = std::fmod(angle, 360.0f);
    return turned < 0 ? turned + 360 : turned;
}

float WaveSin(float time, float average, float amplitude, float frequency) {
    return average + amplitude * std::sin(frequency * kPi * time);
}

float WaveCos(float time, float average, float amplitude, float frequency) {
    return average + amplitude * std::cos(frequency * kPi * time);
}

int BeautifyNumber(int number) {
    const int step = number < 20 ? 1 : number < 50 ? 5 : number < 200 ? 25 : number < 500 ? 50 : 100;
    return number / step * step;
}

std::string Vector2z::ToString(int decimals) const {
    char text[128];
    std::snprintf(text, sizeof text, "(%.*f, %.*f)", decimals, static_cast<double>(x), decimals,
                  static_cast<double>(z));
    return text;
}

}  // namespace game
