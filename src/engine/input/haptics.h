#pragma once

namespace engine {

// The device's vibration motor. Without a motor or a window nothing happens.
class Haptics {
public:
    static void Rumble(float strength, float seconds);  // strength from 0 to 1, real seconds
};

}  // namespace engine
