#include "engine/physics/collider.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/level_content/minigames/safe_mini_game.h"
#include "templates/core/models.h"
#include "templates/level_content/minigames/overlay_parts.h"

// The puzzle of the safe: its door, with a dial large enough to be turned with a thumb.
namespace game {
namespace {
using namespace overlay;
constexpr int kDivisions = 36;
constexpr float kDial = 290;  // radius
constexpr float kHint = 260;  // width of the light that shows roughly where the number is
constexpr Color kSteel = Color::Hex(0x93a6c8), kDark = Color::Hex(0x35436b), kRed = Color::Hex(0xff4b4b);

// A disc that faces the player.
std::shared_ptr<Mesh> Disc(float radius, float depth, Color color) {
    return shapes::Cylinder(radius, depth, 48, 8).Rotate({90, 0, 0}).Paint(color).Share();
}

std::vector<Ref<Collider>> AddDivisions(SceneObject& wheel) {
    std::vector<Ref<Collider>> divisions;
    for (int i = 0; i < kDivisions; ++i) {
        SceneObject& division = wheel.AddChild("division");
        const float turn = 360.0f * static_cast<float>(i) / kDivisions;
        const bool isLong = i % 3 == 0;
        division.SetLocalRotation(FromEuler({0, 0, turn}));
        AddSlab(division, "mark", isLong ? kWhite : Color::Hex(0xc3cde0),
                {isLong ? 14.0f : 8.0f, isLong ? 60.0f : 36.0f, 10}, {0, kDial - 44, -52}, 3);
        division.SetLayer(layers::kInterface);
        divisions.push_back(&division.AddComponent<BoxCollider>([](BoxCollider& box) {
            box.SetSize({30, 40, 40});
            box.SetCenter({0, kDial - 10, -40});
            box.SetEnabled(false);
        }));
    }
    return divisions;
}

// The safe's door. It turns about its left edge.
SceneObject& AddDoor(SceneObject& all) {
    SceneObject& door = all.AddChild("door");
    door.SetLocalPosition({-390, 0, 40});
    AddSlab(door, "plate", kSteel, {780, 920, 70}, {390, 0, 0}, 30);
    for (const float height : {-300.0f, 300.0f})
        AddSlab(door, "hinge", kDark, {50, 160, 100}, {10, height, 0});
    return door;
}

SceneObject& AddWheel(SceneObject& door) {
    SceneObject& wheel = door.AddChild("dial");
    wheel.SetLocalPosition({390, 0, -40});
    AddShape(wheel, "rim", Disc(kDial + 14, 50, kDark), SurfacePaint(), kZero);
    AddShape(wheel, "face", Disc(kDial, 60, Color::Hex(0x4b5ca0)), SurfacePaint(), {0, 0, -10});
    AddShape(wheel, "knob", Disc(120, 120, kFace), SurfacePaint(), {0, 0, -50});
    AddSlab(wheel, "grip", kDark, {40, 200, 40}, {0, 0, -120}, 18);
    return wheel;
}

// The pointer above the dial. Its tip touches the marks that pass.
BoxCollider& AddNose(SceneObject& door) {
    SceneObject& nose = AddSlab(door, "nose", kRed, {46, 90, 60}, {390, kDial + 56, -70}, 16).Object();
    nose.SetLayer(layers::kInterface);
    return nose.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({14, 40, 40});
        box.SetCenter({0, -56, -10});
    });
}

SceneObject& AddTutorial(SceneObject& all) {
    SceneObject& tutorial = all.AddChild("tutorial");
    AddIcon(tutorial, "hand", 220, {60, -90, -220});
    AddIcon(tutorial, "arrow", 120, {250, 20, -220});
    AddIcon(tutorial, "arrow", 120, {-150, 20, -220}).flipX = true;
    return tutorial;
}

void BuildSafeDial(SceneObject& object) {
    const Frame frame = AddFrame(object, 1, {390, 560});
    SceneObject& all = *frame.allVisual;
    AddSlab(all, "frame", kEdge, {920, 1060, 80}, {0, 0, 120}, 40);
    AddSlab(all, "inside", Color::Hex(0x1b2142), {780, 920, 20}, {0, 0, 75});
    for (const Vec2 place : {Vec2{-135, -400}, {135, -400}, {0, -285}})
        AddSlab(all, "gold", Color::Hex(0xffc53d), {255, 105, 30}, Vec3(place, 50), 14);
    SceneObject& door = AddDoor(all);
    SceneObject& wheel = AddWheel(door);
    SpriteRenderer& shiny = AddIcon(wheel, "glow", kHint, {0, 0, -80}, Color::Hex(0xffd23f));
    // The light's pivot is the dial's middle, so that it turns round with the dial.
    shiny.sprite->pivot.y = 0.5f - (kDial - 30) / kHint;
    BoxCollider& nose = AddNose(door);

    object.AddComponent<UISafeMiniGame>([&](UISafeMiniGame& safe) {
        frame.GiveTo(safe);
        safe.allDivisions = AddDivisions(wheel);
        safe.lockerNose = &nose;
        safe.lockerWheel = &wheel;
        safe.joystickCenter = &wheel;
        safe.door = &door;
        safe.shiny = &shiny;
        safe.sensitivity = -0.35f;  // negative, so that the dial's upper edge follows the finger
        safe.sectionHitSound = AudioPlace::Button_Click;
        safe.unlockSound = AudioPlace::Unlock_Door;
        safe.tutorial = &AddTutorial(all);
    });
}
}  // namespace

void NeedSafeDial(SceneObject& holder) {
    if (holder.Scene()->FindAll<UISafeMiniGame>(true).empty()) BuildSafeDial(holder.AddChild("safe dial"));
}

}  // namespace game
