#include "engine/input/haptics.h"

#include <SDL.h>

#include <algorithm>

namespace engine {
namespace {
// The first device that can shake; null when there is none.
SDL_Haptic* FindDevice() {
    if (SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return nullptr;
    for (int i = 0; i < SDL_NumHaptics(); ++i) {
        SDL_Haptic* device = SDL_HapticOpen(i);
        if (device && SDL_HapticRumbleInit(device) == 0) return device;
        if (device) SDL_HapticClose(device);
    }
    return nullptr;
}
}  // namespace

void Haptics::Rumble(float strength, float seconds) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    static SDL_Haptic* const device = FindDevice();
    if (device)
        SDL_HapticRumblePlay(device, std::clamp(strength, 0.0f, 1.0f), static_cast<Uint32>(seconds * 1000));
}

}  // namespace engine
