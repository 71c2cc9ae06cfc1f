#include "game/core/effects/singleton_haptic.h"

#include "engine/core/time.h"

namespace game {

void SingletonHaptic::ForceHaptic(HapticType type) {
    if (latestHapticsFrameCount_ == Time::Tick()) return;
    latestHapticsFrameCount_ = Time::Tick();
    ForceHapticGently(type);
}

bool SingletonHaptic::ForceHapticGently(HapticType type) {
    if (HasHaptic && play) play(type);
    return true;
}

}  // namespace game
