#include <algorithm>

#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/patrol_logic.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"

// A block or wagon that drives to and fro on a rail and pushes everybody in its way. A wagon is tall enough
// to hide the hero who walks along behind it.
namespace game {
namespace {
constexpr Color kYellow = Color::Hex(0xffc53d), kDark = Color::Hex(0x2f3858), kSnow = Color::Hex(0xf7fbff);
constexpr Color kOrange = Color::Hex(0xff7f32), kSteel = Color::Hex(0x93a6c8), kGlass = Color::Hex(0x6ff3ff);

PropModel Block() {
    PropModel block;
    block.Box(kYellow, {1, 0.9f, 1}, {0, 0.06f, 0});
    for (const float side : {-0.3f, 0.1f})
        block.Box(kDark, {0.2f, 0.02f, 1.1f}, {side + 0.1f, 0.955f, 0}, {0, 35, 0});
    for (const float side : {-0.51f, 0.51f}) block.Box(kDark, {0.04f, 0.3f, 0.9f}, {side, 0.2f, 0});
    return block;
}

// The base of a wagon, with wheels and couplings, along Z.
PropModel Chassis(float width, float length) {
    PropModel chassis;
    chassis.Box(kDark, {width - 0.1f, 0.2f, length}, {0, 0.2f, 0});
    for (const float x : {-0.5f, 0.5f})
        for (const float z : {-0.3f, 0.3f})
            chassis.Tube(kSteel, 0.2f, 0.1f, {x * (width - 0.1f) - 0.05f, 0.22f, z * length}, {0, 0, -90});
    return chassis;
}

PropModel Wagon() {
    PropModel wagon = Chassis(1.4f, 3.4f);
    wagon.Box(kOrange, {1.4f, 1.05f, 3.2f}, {0, 0.4f, 0});
    for (int rib = -2; rib <= 2; ++rib)
        wagon.Box(kDark, {1.46f, 1, 0.08f}, {0, 0.42f, static_cast<float>(rib) * 0.75f});
    return wagon.Box(kSnow, {1.3f, 0.16f, 3.1f}, {0, 1.42f, 0});
}

// The snow plough has a blade at either end, since it can't turn round.
PropModel Plough() {
    PropModel plough = Chassis(1.7f, 3.2f);
    plough.Box(kYellow, {1.7f, 0.75f, 2.6f}, {0, 0.4f, 0}).Box(kDark, {1.74f, 0.12f, 2.64f}, {0, 0.62f, 0});
    plough.Box(kYellow, {1.4f, 0.5f, 1.3f}, {0, 1.15f, 0}).Box(kSnow, {1.46f, 0.1f, 1.36f}, {0, 1.62f, 0});
    for (const float end : {-1.0f, 1.0f})
        for (const float side : {-1.0f, 1.0f})
            plough.Box(Color::Hex(0xe5484d), {1.2f, 0.85f, 0.12f}, {side * 0.48f, 0.06f, end * 1.72f},
                       {end * -12, side * end * 28, 0});
    plough.Shining().Tube(kOrange, 0.12f, 0.2f, {0, 1.72f, 0});
    return plough.Box(kGlass, {1.44f, 0.26f, 1}, {0, 1.27f, 0})
        .Box(kGlass, {1.1f, 0.26f, 1.34f}, {0, 1.27f, 0});
}

struct Kind {
    const char* name;
    PropModel (*model)();
    Vec3 size;           // metres; z: along the rail
    bool hides = false;  // too tall to look or shoot over
};
constexpr Kind kKinds[] = {{"block", &Block, {1, 1, 1}},
                           {"wagon", &Wagon, {1.4f, 1.6f, 3.4f}, true},
                           {"plough", &Plough, {1.8f, 1.6f, 3.6f}, true}};

const Kind& ReadKind(const ThingSettings& settings) {
    const std::string name = settings.Text("kind", kKinds[0].name);
    const auto* found = std::ranges::find(kKinds, name, &Kind::name);
    if (found == std::end(kKinds)) settings.Complain("kind", "block, wagon or plough");
    return *found;
}

// A moving block can't be part of the navigation mesh. But navigation agents avoid each other, so the block
// carries a row of agents close together.
void AddBumpers(SceneObject& block, Vec3 size) {
    const float radius = size.x / 2, row = size.z - size.x;
    const int gaps = static_cast<int>(std::ceil(row / radius));
    for (int i = 0; i <= gaps; ++i) {
        SceneObject& bumper = block.AddChild("bumper");
        if (gaps > 0) bumper.SetLocalPosition({0, 0, row * (static_cast<float>(i) / gaps - 0.5f)});
        bumper.AddComponent<NavigationAgent>([=](NavigationAgent& agent) { agent.SetRadius(radius); });
    }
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

    const Kind& kind = ReadKind(settings);
    SceneObject& block = AddPart(object, "block", kind.model());
    block.SetRotation(rail.Rotation());
    if (kind.hides) block.SetLayer(layers::kWalls[1]);
    block.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetSize(kind.size);
        box.SetCenter({0, kind.size.y / 2, 0});
    });
    block.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetKinematic(true); });
    block.AddComponent<PatrolLogic>([&](PatrolLogic& patrol) {
        patrol.speed = settings.Number("speed", 2);
        patrol.pauseTime = settings.Number("pause", 0.4f);
        patrol.movePoint = &end;
        patrol.wave = settings.Flag("swing", false);
        patrol.amplitude = length;
        if (patrol.wave) block.SetPosition((way[0] + way[1]) / 2.0f);
    });
    AddBumpers(block, kind.size);
    JoinCircuit(block, settings);
}
}  // namespace

void AddMovingBlocks(ThingCatalogue& catalogue) { catalogue.Add("moving_block", BuildBlock); }

}  // namespace game
