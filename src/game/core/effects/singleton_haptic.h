#pragma once
#include <cstdint>
#include <functional>

#include "game/base/game.h"
#include "game/base/singletons.h"

namespace game {

enum class HapticType {
    None = -1,
    Selection = 0,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact,
};

// Lets the player feel hits and choices: vibration, at most one a frame.
class SingletonHaptic : public SingletonMono<SingletonHaptic> {
public:
    static inline bool HasHaptic = true;  // the player's switch

    // Only the first request of a frame counts, also while the switch is off.
    static void ForceHaptic(HapticType type);
    // Without that rule.
    static bool ForceHapticGently(HapticType type);

    // How a preset reaches the player's hand.
    static void PlayOnDevice(HapticType type);
    static inline std::function<void(HapticType)> play = &PlayOnDevice;

private:
    static inline int64_t latestHapticsFrameCount_ = -1;
};

}  // namespace game
