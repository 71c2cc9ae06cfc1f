#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "game/level_content/minigames/wires_mini_game.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/devices/terminal_zone.h"
#include "templates/level_content/minigames/overlay_parts.h"

// A console that the hero steps up to. Its screen is red until its puzzle is solved, then green.
namespace game {
namespace {

PropModel Console() {
    constexpr Color kBody = Color::Hex(0xe9eef6), kDark = Color::Hex(0x353c52);
    PropModel console;
    console.Box(kDark, {1.1f, 0.08f, 0.5f}, kZero).Box(kBody, {0.9f, 0.85f, 0.36f}, {0, 0.06f, 0.03f});
    return console.Box(kDark, {1, 0.07f, 0.56f}, {0, 0.9f, 0}, {-22, 0, 0});
}

// The note with the keypad's code hangs on a wall: on the floor a body might cover it.
WorldText& AddNote(SceneObject& parent, Vec3 place) {
    SceneObject& note = AddPart(parent, "note",
                                PropModel()
                                    .Box(Color::Hex(0xffe27a), {1.5f, 0.02f, 0.75f}, kZero)
                                    .Box(Color::Hex(0xe5484d), {0.2f, 0.03f, 0.1f}, {0, 0, 0.33f}));
    note.SetPose({place + kUp * 0.8f, FromEuler({-90, 0, 0}) * Yaw(-3)});
    SceneObject& words = note.AddChild("code");
    words.SetLocalPosition({0, 0.05f, -0.05f});
    words.SetLocalRotation(FromEuler({90, 0, 0}));
    return words.AddComponent<WorldText>([](WorldText& text) {
        text.size = 0.55f;
        text.color = Color::Hex(0x232c5c);
        text.outlineColor = kClear;
    });
}

std::shared_ptr<MiniGame> MakeKeypad(const ThingSettings& settings) {
    auto keypad = std::make_shared<CodeMiniGame>();
    keypad->winCode = settings.Text("code", std::to_string(Random::Range(1000, 10000)));
    if (keypad->winCode.empty() || keypad->winCode.size() > 5 ||
        keypad->winCode.find_first_not_of("0123456789") != std::string::npos)
        settings.Complain("code", "one to five digits");
    return keypad;
}

std::shared_ptr<MiniGame> MakeWires(const ThingSettings& settings) {
    auto wires = std::make_shared<WiresMiniGame>();
    for (const char color : settings.Text("colours", "ygp")) {
        const size_t place = std::string_view("pgy").find(color);
        if (place == std::string_view::npos) settings.Complain("colours", "the letters p, g and y");
        wires->winColorSequence.push_back(static_cast<UIWiresMiniGame::PlugColors>(place));
    }
    if (wires->winColorSequence.size() != 3) settings.Complain("colours", "the letters p, g and y");
    return wires;
}

SceneObject& AddScreen(SceneObject& terminal, const char* name, Color color) {
    const Mesh screen = shapes::BeveledBox({0.8f, 0.03f, 0.4f}, 0.02f).Rotate({-22, 0, 0});
    return AddLight(terminal, name, screen, LightPaint(color), {0, 0.99f, 0}).Object();
}

void BuildTerminal(SceneObject& object, const ThingSettings& settings) {
    const std::string puzzle = settings.Text("puzzle", "keypad");
    if (puzzle != "keypad" && puzzle != "wires") settings.Complain("puzzle", "keypad or wires");
    const bool isKeypad = puzzle == "keypad";
    AddPart(object, "console", Console());
    SceneObject& locked = AddScreen(object, "locked", Color::Hex(0xff4b5c));
    SceneObject& unlocked = AddScreen(object, "unlocked", Color::Hex(0x4be38a));
    unlocked.SetActive(false);
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({1.1f, 1, 0.5f});
        box.SetCenter({0, 0.5f, 0});
    });

    const std::vector<Vec3> note = settings.Points("note");
    WorldText* code = isKeypad && !note.empty() ? &AddNote(object, note.front()) : nullptr;
    SceneObject& place = object.AddChild("place to stand");
    place.SetLocalPosition({0, 0, -0.95f});
    CharacterEnterZone& zone = AddZone(place, CircuitColor(settings));
    auto& terminal = place.AddComponent<DeviceDisablerMiniGame>([&](DeviceDisablerMiniGame& disabler) {
        disabler.minigame = isKeypad ? MakeKeypad(settings) : MakeWires(settings);
        disabler.characterZoneEnter = &zone;
        disabler.lockedVisual = {&locked};
        disabler.unlockedVisual = {&unlocked};
        disabler.codeText = code;
    });
    AddCircuitBreaker(place, terminal, settings);
    if (isKeypad) {
        NeedKeypad(object);
    } else {
        NeedWires(object);
    }
}
}  // namespace

void AddTerminals(ThingCatalogue& catalogue) { catalogue.Add("terminal", BuildTerminal); }

}  // namespace game
