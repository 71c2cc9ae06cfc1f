#include "game/base/vector_ext.h"

namespace game {

Quat RotateTo(Vec2 along, float shift) { return EulerZ(Degrees(std::atan2(along.y, along.x)) + shift); }
Quat RotateTo(Vector2z along, float shift, int sign) {
    return Yaw((Degrees(std::atan2(along.z, along.x)) + shift) * static_cast<float>(sign));
}

float RotToTar(float angle, float target, float maxStep) {
    const float way = std::remainder(target - angle, 360.0f);
    return std::abs(way) < maxStep ? To360Deg(target) : To360Deg(angle + std::copysign(maxStep, way));
}

bool InCone(Vec2 relativePoint, float distance, float angle, Vec2 forward) {
    return InConeXZ(Vector2z(relativePoint), distance, angle, Vector2z(forward));
}

bool InCone(Vec2 relativePoint, float distance, float angle, Vec3 forward) {
    const Vec3 point(relativePoint, 0);
    const float lengths = glm::length(point) * glm::length(forward);
    if (glm::length(point) > distance) return false;
    if (lengths < 1e-15f) return angle > 0;
    return Degrees(std::acos(std::clamp(glm::dot(point, forward) / lengths, -1.0f, 1.0f))) < angle / 2;
}

float WaveFromZero(float time, float average, float amplitude, float frequency) {
    return WaveCos(time, average, -amplitude, frequency);
}

}  // namespace game
