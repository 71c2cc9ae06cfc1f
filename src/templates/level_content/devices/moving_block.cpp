#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/patrol_logic.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A striped block that drives to and fro and pushes whoever is in its way. Its rail shows where it goes.
namespace game {
namespace {
constexpr float kSize = 1;  // metres

PropModel Block() {
    constexpr Color kYellow = Color::Hex(0xffc53d), kDark = Color::Hex(0x2f3858);
    PropModel block;
    block.Box(kYellow, {kSize, 0.9f, kSize}, {0, 0.06f, 0});
    for (const float side : {-0.3f, 0.1f})
        block.Box(kDark, {0.2f, 0.02f, 1.1f}, {side + 0.1f, 0.955f, 0}, {0, 35, 0});
    for (const float side : {-0.51f, 0.51f}) block.Box(kDark, {0.04f, 0.3f, 0.9f}, {side, 0.2f, 0});
    return block;
}

void BuildBlock(SceneObject& object, const ThingSettings& settings) {
    const std::vector<Vec3> way = settings.Points("way");
    if (way.size() != 2) settings.Complain("way", "the two ends of its rail");
    object.SetPosition(way[0]);
    SceneObject& rail = object.AddChild("rail");
    rail.SetStatic(true);
    const float length = glm::length(way[1] - way[0]);
    AddPart(rail, "rail", PropModel().Box(Color::Hex(0x353c52), {0.16f, 0.03f, length}, {0, 0, length / 2}));
    rail.SetPose({way[0], LookRotation(way[1] - way[0])});
    SceneObject& end = object.AddChild("end");
    end.SetPosition(way[1]);

    SceneObject& block = AddPart(object, "block", Block());
    block.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({kSize, 1, kSize});
        box.SetCenter({0, 0.5f, 0});
    });
    block.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetKinematic(true); });
    block.AddComponent<PatrolLogic>([&](PatrolLogic& patrol) {
        patrol.speed = settings.Number("speed", 2);
        patrol.pauseTime = settings.Number("pause", 0.4f);
        patrol.movePoint = &end;
    });
    JoinCircuit(block, settings);
}
}  // namespace

void AddMovingBlocks(ThingCatalogue& catalogue) { catalogue.Add("moving_block", BuildBlock); }

}  // namespace game
