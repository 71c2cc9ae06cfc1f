#pragma once

namespace engine {

// The device's motor. Nothing happens where there is none, or no window.
class Haptics {
public:
    static void Rumble(float strength, float seconds);  // strength from 0 to 1, real seconds
};

}  // namespace engine
