#include "game/core/effects/singleton_haptic.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/input/haptics.h"

namespace game {

void SingletonHaptic::ForceHaptic(HapticType type) {
    if (latestHapticsFrameCount_ == Time::Tick()) return;
    latestHapticsFrameCount_ = Time::Tick();
    ForceHapticGently(type);
}

void SingletonHaptic::AddHaptic(HapticType type) {
    constexpr size_t kMost = 15;
    if (haptics_.size() == kMost) haptics_.erase(haptics_.begin());
    haptics_.push_back({type, Time::Now()});
}
int SingletonHaptic::CurrentHaptics() const {
    constexpr double kFelt = 0.05;  // seconds
    return static_cast<int>(std::ranges::count_if(
        haptics_, [](const HapticRegister& haptic) { return Time::Now() - haptic.startTime < kFelt; }));
}

void SingletonHaptic::PlayOnDevice(HapticType type) {
    struct Shake {
        float strength, seconds;
    };
    const auto shake = [type]() -> Shake {
        switch (type) {
            case HapticType::None:
                return {0, 0};
            case HapticType::Selection:
                return {0.2f, 0.02f};
            case HapticType::SoftImpact:
                return {0.3f, 0.08f};
            case HapticType::LightImpact:
                return {0.35f, 0.04f};
            case HapticType::MediumImpact:
                return {0.6f, 0.05f};
            case HapticType::RigidImpact:
                return {0.9f, 0.03f};
            case HapticType::HeavyImpact:
                return {1, 0.08f};
            case HapticType::Success:
                return {0.5f, 0.12f};
            case HapticType::Warning:
                return {0.7f, 0.15f};
            case HapticType::Failure:
                return {1, 0.25f};
        }
        throw OutOfRangeError("type");
    }();
    if (shake.strength > 0) Haptics::Rumble(shake.strength, shake.seconds);
}

bool SingletonHaptic::ForceHapticGently(HapticType type) {
    if (HasHaptic && play) play(type);
    return true;
}

}  // namespace game
