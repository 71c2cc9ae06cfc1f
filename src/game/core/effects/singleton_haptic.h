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

// Lets the player feel hits and choices as vibrations.
class SingletonHaptic : public SingletonMono<SingletonHaptic> {
public:
    static inline bool HasHaptic = true;                     // the player's switch
    static constexpr const char* kMutedKey = "kVibroMuted";  // the switch's key in the store; 1 is off

    // Vibrates if the switch is on. Only the first request of a tick counts.
    static void ForceHaptic(HapticType type);
    // As ForceHaptic, but also after another request in the same tick.
    static bool ForceHapticGently(HapticType type);

    // Records a vibration that begins now, and counts those that are still felt.
    void AddHaptic(HapticType type);
    int CurrentHaptics() const;

    // What makes the device vibrate; tests replace `play`.
    static void PlayOnDevice(HapticType type);
    static inline std::function<void(HapticType)> play = &PlayOnDevice;

private:
    struct HapticRegister {
        HapticType type;
        double startTime;  // seconds
    };
    static inline RunValue<int64_t> latestHapticsFrameCount_{-1};
    std::vector<HapticRegister> haptics_;  // the latest vibrations
};

}  // namespace game
