#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "game/base/game.h"
#include "game/base/run_value.h"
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
    static inline bool HasHaptic = true;                     // the player's switch
    static constexpr const char* kMutedKey = "kVibroMuted";  // under which it is saved: 1 is off

    // Only the first request of a frame counts, also while the switch is off.
    static void ForceHaptic(HapticType type);
    // Without that rule.
    static bool ForceHapticGently(HapticType type);

    // Notes what is felt at this moment, and how many such there are.
    void AddHaptic(HapticType type);
    int CurrentHaptics() const;

    // How a preset reaches the player's hand.
    static void PlayOnDevice(HapticType type);
    static inline std::function<void(HapticType)> play = &PlayOnDevice;

private:
    struct HapticRegister {
        HapticType type;
        double startTime;  // seconds
    };
    static inline RunValue<int64_t> latestHapticsFrameCount_{-1};
    std::vector<HapticRegister> haptics_;  // the last ones
};

}  // namespace game
