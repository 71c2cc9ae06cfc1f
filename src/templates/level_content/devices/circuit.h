#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
}

namespace game {

class DeviceDisablerWithTubes;
class ThingSettings;

// Devices and what switches them off belong together by the colour of their circuit. Cables on the floor show
// it.
class Circuit final : public Component {
public:
    std::string name;
};

// Puts a device on the circuit that its level names, if any.
void JoinCircuit(SceneObject& device, const ThingSettings& settings);

// Finds the devices of a circuit for what switches them off, and lays the cables.
class CircuitBreaker final : public Component {
public:
    static constexpr int kOrder = -50;  // before the devices look at their cables

    std::string name;
    Ref<DeviceDisablerWithTubes> disabler;
    std::shared_ptr<Material> cablePaint;

    void OnCreated() override;

private:
    void LayCable(Vec3 from, Vec3 to);
    void Follow(SceneObject& old, SceneObject& replacement);  // a location exchanged a device
};

// For the object that carries the disabler.
void AddCircuitBreaker(SceneObject& object, DeviceDisablerWithTubes& disabler, const ThingSettings& settings);

// Of its cables and lamps; complains about a circuit that there is not.
Color CircuitColor(const ThingSettings& settings);

}  // namespace game
