#include "engine/math/math.h"

namespace engine {

Quat AngleAxis(float degrees, Vec3 axis) {
    const Vec3 unit = Normalized(axis);
    return unit == kZero ? kNoRotation : glm::angleAxis(Radians(degrees), unit);
}

Quat FromEuler(Vec3 degrees) {
    return AngleAxis(degrees.y, kUp) * AngleAxis(degrees.x, kRight) * AngleAxis(degrees.z, kForward);
}

Vec3 ToEuler(Quat rotation) {
    const glm::mat3 m = glm::mat3_cast(glm::normalize(rotation));
    const float sineOfPitch = glm::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 angles{Degrees(std::asin(sineOfPitch)), 0, 0};
    if (std::abs(sineOfPitch) < 0.99999f) {
        angles.y = Degrees(std::atan2(m[2][0], m[2][2]));
        angles.z = Degrees(std::atan2(m[0][1], m[1][1]));
    } else {  // looking straight up or down, where yaw and roll are one
        angles.y = Degrees(std::atan2(-m[0][2], m[0][0]));
    }
    for (int i = 0; i < 3; ++i) {
        if (angles[i] < 0) angles[i] += 360;
        if (angles[i] >= 360) angles[i] -= 360;
    }
    return angles;
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = Normalized(forward);
    if (z == kZero) return kNoRotation;
    Vec3 x = Normalized(glm::cross(up, z));
    if (x == kZero) x = Normalized(glm::cross(std::abs(z.y) > 0.9f ? kForward * -z.y : kUp, z));
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees) {
    const float cosine = std::min(std::abs(glm::dot(from, to)), 1.0f);
    const float degrees = Degrees(2 * std::acos(cosine));
    return degrees <= maxDegrees || degrees < 1e-4f ? to : glm::slerp(from, to, maxDegrees / degrees);
}

float Angle(Vec3 from, Vec3 to) {
    const float lengths = std::sqrt(glm::dot(from, from) * glm::dot(to, to));
    if (lengths < 1e-15f) return 0;
    return Degrees(std::acos(glm::clamp(glm::dot(from, to) / lengths, -1.0f, 1.0f)));
}

float DeltaAngle(float from, float to) {
    float delta = std::fmod(to - from, 360.0f);
    if (delta <= -180) delta += 360;
    if (delta > 180) delta -= 360;
    return delta;
}

float MoveTowards(float from, float to, float maxStep) {
    return std::abs(to - from) <= maxStep ? to : from + std::copysign(maxStep, to - from);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep) {
    const float distance = glm::length(to - from);
    return distance <= maxStep || distance == 0 ? to : from + (to - from) * (maxStep / distance);
}

Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float smoothTime, float delta) {
    if (delta <= 0) return from;
    smoothTime = std::max(0.0001f, smoothTime);
    // A critically damped spring, its exponential in a form that stays stable for long frames.
    const float omega = 2 / smoothTime;
    const float x = omega * delta;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const Vec3 change = from - to;
    const Vec3 step = (velocity + omega * change) * delta;
    velocity = (velocity - omega * step) * decay;
    const Vec3 result = to + (change + step) * decay;
    if (glm::dot(to - from, result - to) > 0) {  // passed the target
        velocity = kZero;
        return to;
    }
    return result;
}

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float delta) {
    Vec3 v{velocity, 0, 0};
    const float result = SmoothDamp(Vec3{from, 0, 0}, Vec3{to, 0, 0}, v, smoothTime, delta).x;
    velocity = v.x;
    return result;
}

Bounds Moved(const Bounds& bounds, const Mat4& by) {
    const Vec3 middle = Vec3(by * Vec4(bounds.Center(), 1));
    const Vec3 half = bounds.Size() * 0.5f;
    const Vec3 reach =
        glm::abs(Vec3(by[0])) * half.x + glm::abs(Vec3(by[1])) * half.y + glm::abs(Vec3(by[2])) * half.z;
    return {middle - reach, middle + reach};
}

Color Color::FromHsv(float hue, float saturation, float value) {
    const auto channel = [&](float offset) {
        const float k = std::fmod(offset + hue * 6, 6.0f);
        return value - value * saturation * Clamp01(std::min(k, 4 - k));
    };
    return {channel(5), channel(3), channel(1), 1};
}

Color Lerp(Color from, Color to, float part) {
    return {Lerp(from.r, to.r, part), Lerp(from.g, to.g, part), Lerp(from.b, to.b, part),
            Lerp(from.a, to.a, part)};
}

}  // namespace engine
