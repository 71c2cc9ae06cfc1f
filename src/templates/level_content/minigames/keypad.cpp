#include "engine/physics/collider.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/text/localized_string.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "templates/level_content/minigames/overlay_parts.h"

// Ten big keys below a display.
namespace game {
namespace {
using namespace overlay;
constexpr float kStep = 210, kKey = 180, kKeyDepth = 70;
const LocalizedString kFindCode{"loc_find_the_code", "FIND THE CODE\nON A WALL!"};

UICodeMiniGame::Button AddKey(SceneObject& all, const std::string& digit, Vec2 at) {
    SceneObject& key = AddSlab(all, "key", kFace, {kKey, kKey, kKeyDepth}, Vec3(at, -55), 30).Object();
    AddWords(key, digit, 130, {0, 0, -kKeyDepth / 2 - 2}, kEdge);
    UICodeMiniGame::Button button;
    button.collider = &AddTouchBox(key, {kStep, kStep, kKeyDepth});
    button.digit = digit;
    button.pressDepth = -25;
    return button;
}

void BuildKeypad(SceneObject& object) {
    const Frame frame = AddFrame(object, 0, {340, 640});
    SceneObject& all = *frame.allVisual;
    AddSlab(all, "edge", kEdge, {780, 1290, 60}, {0, 0, 30}, 30);
    AddSlab(all, "panel", kPanel, {740, 1250, 60}, kZero, 30);
    AddSlab(all, "display", Color::Hex(0x14203a), {620, 190, 40}, {0, 440, -30});
    WorldText& text = AddWords(all, "", 150, {0, 440, -60}, Color::Hex(0x7fe0ff));
    // The note with the code may hang at the other end of the level, and who guesses sets off the alarm.
    AddWords(all, kFindCode, 80, {0, 820, -60}).outlineColor = kEdge;
    SceneObject& solved = AddIcon(all, "check", 110, {252, 440, -70}, Color::Hex(0x5dff9c)).Object();
    object.AddComponent<UICodeMiniGame>([&](UICodeMiniGame& keypad) {
        frame.GiveTo(keypad);
        for (int digit = 1; digit <= 9; ++digit) {
            const int column = (digit - 1) % 3, row = (digit - 1) / 3;
            keypad.buttons.push_back(
                AddKey(all, std::to_string(digit),
                       {kStep * static_cast<float>(column - 1), 200 - kStep * static_cast<float>(row)}));
        }
        keypad.buttons.push_back(AddKey(all, "0", {0, 200 - 3 * kStep}));
        keypad.textField = &text;
        keypad.winDisplay = &solved;
    });
}
}  // namespace

void NeedKeypad(SceneObject& holder) {
    if (holder.Scene()->FindAll<UICodeMiniGame>(true).empty()) BuildKeypad(holder.AddChild("keypad"));
}

}  // namespace game
