#include "game/spare/parts/shake_transform.h"

#include "engine/core/time.h"
#include "game/base/random_ext.h"

namespace game {
namespace {
constexpr float kNoiseLength = 32;  // a shake begins at a random place in this length of the noise

// Smooth noise from -0.5 to 0.5; each row is a noise of its own.
float Noise(float at, int row) {
    const auto pointAt = [row](int i) {
        uint32_t mixed = static_cast<uint32_t>(i) * 374761393u + static_cast<uint32_t>(row) * 668265263u;
        mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
        return static_cast<float>((mixed ^ (mixed >> 16)) & 0xffff) / 0xffff - 0.5f;
    };
    const int before = static_cast<int>(std::floor(at));
    const float part = at - static_cast<float>(before);
    return Lerp(pointAt(before), pointAt(before + 1), part * part * (3 - 2 * part));
}
}  // namespace

void ShakeTransformEventData::ShakeUp() const { ShakeTransform::AddShakeEvent(*this, kZero); }

void ShakeTransform::AddShakeEvent(const ShakeTransformEventData& data, Vec3 direction) {
    instance->shakeEvents_.push_back({data, data.hasFixedDirection ? data.fixedDirection : direction,
                                      data.duration, RandomVector3(kZero, Vec3(kNoiseLength))});
}

Vec3 ShakeTransform::ShakeEvent::Advance(float delta) {
    timeRemaining -= delta;
    noiseOffset += Vec3(delta * data.frequency);
    const float strength = data.amplitude * data.blendOverLifetime(1 - timeRemaining / data.duration);
    return Vec3(Noise(noiseOffset.x, 0), Noise(noiseOffset.y, 1), Noise(noiseOffset.z, 2)) * strength;
}

void ShakeTransform::OnLateFrame() {
    using enum ShakeTransformEventData::Target;
    Vec3 shift{0}, angles{0};
    for (ShakeEvent& event : shakeEvents_) {
        const Vec3 noise = event.Advance(Time::Delta());
        if (event.data.target == Position) shift += noise;
        if (event.data.target == Rotation) angles += noise;
        if (event.data.target == Directional) shift += event.direction * noise.x;
    }
    std::erase_if(shakeEvents_, [](const ShakeEvent& event) { return event.timeRemaining <= 0; });
    Object().SetLocalPosition(shift);
    Object().SetLocalRotation(FromEuler(angles));
}

}  // namespace game
