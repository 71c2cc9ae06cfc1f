#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hazards/trap_door.h"
#include "templates/core/models.h"
#include "templates/level_content/hazards/hazards.h"
#include "templates/level_content/props/prop_model.h"

// Two hatches of the same colour are linked: a hero who drops into one rolls out of the other, in the
// direction of its arrow.
namespace game {
namespace {
constexpr float kSize = 1.3f;  // metres
constexpr std::pair<const char*, Color> kColors[] = {
    {"red", Color::Hex(0xff4b4b)}, {"violet", Color::Hex(0x9a5cf0)}, {"orange", Color::Hex(0xff9838)}};

// Finds the other hatch of the same colour once the level's things are built.
class HatchPair final : public Component {
public:
    static constexpr int kOrder = -10;
    Color color;
    void OnCreated() override {
        for (HatchPair* other : Object().Scene()->FindAll<HatchPair>())
            if (other != this && other->color == color)
                GetComponent<TrapDoor>()->linkedDoor = other->GetComponent<TrapDoor>();
    }
};

SceneObject& AddFlap(SceneObject& object, float side) {
    PropModel flap;
    flap.Box(Color::Hex(0x4b5468), {kSize / 2 - 0.03f, 0.05f, kSize - 0.1f}, {-side * kSize / 4, 0, 0});
    flap.Box(Color::Hex(0x7d8598), {kSize / 2 - 0.2f, 0.06f, 0.1f}, {-side * kSize / 4, 0, 0.25f});
    return AddPart(object, "flap", flap, {side * kSize / 2, 0.02f, 0});
}

Color ReadColor(const ThingSettings& settings) {
    const std::string wanted = settings.Text("colour", "red");
    for (const auto& [name, color] : kColors)
        if (name == wanted) return color;
    settings.Complain("colour", "red, violet or orange");
}

MeshRenderer& AddFrame(SceneObject& object) {
    SceneObject& frame = object.AddChild("frame");
    Mesh rim;
    rim.submeshes.resize(2);
    for (const float side : {-1.0f, 1.0f}) {
        rim.Add(shapes::Box({0.16f, 0.09f, kSize + 0.32f}), Vec3{side * (kSize / 2 + 0.08f), 0.045f, 0});
        rim.Add(shapes::Box({kSize, 0.09f, 0.16f}), Vec3{0, 0.045f, side * (kSize / 2 + 0.08f)});
    }
    std::swap(rim.submeshes[0], rim.submeshes[1]);  // the frame uses the second material
    return frame.AddComponent<MeshRenderer>([&](MeshRenderer& look) {
        look.SetMesh(rim.Share());
        look.SetSharedMaterials({SurfacePaint(), LightPaint(kWhite)});
    });
}

void BuildHatch(SceneObject& object, const ThingSettings& settings) {
    const Color color = ReadColor(settings);
    AddPart(object, "hole", PropModel().Box(Color::Hex(0x14182b), {kSize, 0.015f, kSize}, kZero));
    MeshRenderer& frame = AddFrame(object);
    const Vec2 arrow[] = {{0, 0.3f}, {0.3f, 0}, {-0.3f, 0}};
    AddLight(object, "way out", shapes::Extrude(arrow, 0.03f), LightPaint(color),
             {0, 0.02f, kSize / 2 + 0.3f});
    SceneObject& out = object.AddChild("exit");
    out.SetLocalPosition({0, 0, 2});
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({0.7f, 1, 0.7f});
        box.SetCenter({0, 0.5f, 0});
    });
    object.AddComponent<TrapDoor>([&](TrapDoor& hatch) {
        hatch.flapL = &AddFlap(object, -1);
        hatch.flapR = &AddFlap(object, 1);
        hatch.coloredMesh = &frame;
        hatch.colorScheme = color;
        hatch.exitPosition = &out;
    });
    object.AddComponent<HatchPair>([&](HatchPair& pair) { pair.color = color; });
}
}  // namespace

void AddHatches(ThingCatalogue& catalogue) { catalogue.Add("hatch", BuildHatch); }

}  // namespace game
