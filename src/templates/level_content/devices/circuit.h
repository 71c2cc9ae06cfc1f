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

// Links a device to the button or terminal that switches it off, by the colour of their circuit. Cables on
// the floor show the link.
class Circuit final : public Component {
public:
    std::string name;
};

// Puts a device on the circuit that its level names, if any.
void JoinCircuit(SceneObject& device, const ThingSettings& settings);

// Finds all devices of a circuit for the button or terminal that switches them off, and lays the cables.
class CircuitBreaker final : public Component {
public:
    static constexpr int kOrder = -50;  // before the disabler's own callbacks, which need the cables

    std::string name;
    Ref<DeviceDisablerWithTubes> disabler;
    std::shared_ptr<Material> cablePaint;

    void OnCreated() override;

private:
    void LayCable(Vec3 from, Vec3 to);
    // Called when the location puts another object in the place of a device.
    void Follow(SceneObject& old, SceneObject& replacement);
};

// `object` is the one that has the disabler.
void AddCircuitBreaker(SceneObject& object, DeviceDisablerWithTubes& disabler, const ThingSettings& settings);

// The colour of the circuit's cables and lamps. Reports an error for an unknown circuit.
Color CircuitColor(const ThingSettings& settings);

}  // namespace game
