#pragma once
#include <cstdint>

namespace game {

// A device that something else in the level switches off or on: a button, a terminal, a generator.
class IPowered {
public:
    virtual void PowerOn() = 0;
    virtual void PowerOff() = 0;

protected:
    ~IPowered() = default;
};

// The devices that a jammer can switch off, one bit for each kind.
enum class JammerableType : int32_t { None = 0, Turret = 1, Camera = 2, Laser = 4, FloorTrap = 8 };

constexpr JammerableType operator|(JammerableType a, JammerableType b) {
    return static_cast<JammerableType>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool IsInMask(JammerableType type, JammerableType mask) {
    return (static_cast<int32_t>(type) & static_cast<int32_t>(mask)) != 0;
}

// A device that does not work while the hero's jammer is near.
class IJammerable {
public:
    virtual void JamOn() = 0;   // the jammer is gone, so the device works again
    virtual void JamOff() = 0;  // the jammer is near, so the device stops
    virtual JammerableType GetJammerableType() const = 0;

protected:
    ~IJammerable() = default;
};

}  // namespace game
