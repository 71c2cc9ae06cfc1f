#include "templates/level_content/devices/circuit.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/core/play/flat_heights.h"
#include "game/level/layout/level_layout.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/road/locations/location_specific.h"
#include "templates/level_content/props/prop_model.h"

namespace game {
namespace {
constexpr float kCableWidth = 0.12f;  // metres

const std::map<std::string, Color>& Colors() {
    static const std::map<std::string, Color> colors = {{"blue", Color::Hex(0x2f9bff)},
                                                        {"green", Color::Hex(0x2fd07a)},
                                                        {"pink", Color::Hex(0xff5cb8)},
                                                        {"yellow", Color::Hex(0xffc21f)}};
    return colors;
}
const Color kDead = Color::Hex(0x5a6072);
}  // namespace

Color CircuitColor(const ThingSettings& settings) {
    const auto found = Colors().find(settings.Text("circuit", "blue"));
    if (found == Colors().end()) settings.Complain("circuit", "blue, green, pink or yellow");
    return found->second;
}

void JoinCircuit(SceneObject& device, const ThingSettings& settings) {
    const std::string name = settings.Text("circuit", "");
    if (name.empty()) return;
    CircuitColor(settings);
    device.AddComponent<Circuit>([&](Circuit& circuit) { circuit.name = name; });
}

void AddCircuitBreaker(SceneObject& object, DeviceDisablerWithTubes& disabler,
                       const ThingSettings& settings) {
    SceneObject& cables = object.AddChild("cables");
    disabler.tubeRenderersPlaceholder = &cables;
    // A terminal shows the "off" material until its puzzle is solved, a button after it was pressed.
    std::shared_ptr<Material> live = LightPaint(CircuitColor(settings)), dead = LightPaint(kDead);
    disabler.reverseVisual = dynamic_cast<DeviceDisablerMiniGame*>(&disabler) != nullptr;
    if (disabler.reverseVisual) std::swap(live, dead);
    disabler.tubePowerOffMaterial = dead;
    object.AddComponent<CircuitBreaker>([&](CircuitBreaker& breaker) {
        breaker.name = settings.Text("circuit", "blue");
        breaker.disabler = &disabler;
        breaker.cablePaint = live;
    });
}

void CircuitBreaker::OnCreated() {
    for (Circuit* circuit : Object().Scene()->FindAll<Circuit>()) {
        if (circuit->name != name) continue;
        disabler->targetsToDisable.push_back(&circuit->Object());
        LayCable(Object().Position(), circuit->Object().Position());
    }
    LocationSpecific::ObjectChanged.Add<&CircuitBreaker::Follow>(this);
}

void CircuitBreaker::Follow(SceneObject& old, SceneObject& replacement) {
    disabler->ReplaceTarget(old, replacement);
}

// Lays the cable parallel to the floor's edges, with one corner.
void CircuitBreaker::LayCable(Vec3 from, Vec3 to) {
    const Vec3 corner{to.x, 0, from.z};
    for (const auto& [start, end] : {std::pair(from, corner), {corner, to}}) {
        const Vec3 way{end.x - start.x, 0, end.z - start.z};
        if (glm::length(way) < kCableWidth) continue;
        const Vec3 size = glm::abs(way) + Vec3(kCableWidth, flat::kCable, kCableWidth);
        MeshRenderer& cable =
            AddLight(*disabler->tubeRenderersPlaceholder, "cable", shapes::Box(size), cablePaint);
        cable.Object().SetPose({Vec3(start.x, flat::kCable / 2, start.z) + way / 2.0f, kNoRotation});
    }
}

}  // namespace game
