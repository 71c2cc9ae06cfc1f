#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/lasers_trap.h"
#include "templates/level_content/devices/circuit.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/devices/sparks.h"
#include "templates/level_content/props/prop_model.h"

// Red beams between two posts. The lamps on the posts are red while the beams are on.
namespace game {
namespace {
// Metres above the floor. Each post sends out one of the beams: a beam misses whoever stands right where it
// begins, and the beam from the other post hits him.
constexpr float kHeights[] = {0.35f, 0.75f};
constexpr Color kRed = Color::Hex(0xff2b3d);
constexpr LayerMask kStops =
    masks::kUnlessIgnored & ~MaskOf(layers::kLooseParts, layers::kCorpses, layers::kSmoke);

PropModel Post() {
    PropModel post;
    post.Box(Color::Hex(0x353c52), {0.36f, 0.06f, 0.36f}, kZero);
    post.Box(Color::Hex(0xe9eef6), {0.24f, 1.05f, 0.24f}, kZero);
    for (const float height : kHeights)
        post.Box(Color::Hex(0x353c52), {0.26f, 0.14f, 0.26f}, {0, height - 0.07f, 0});
    return post;
}

void AddBeam(SceneObject& parent, Vec3 start, Vec3 way, float length) {
    SceneObject& beam = parent.AddChild("beam");
    beam.SetLocalPosition(start);
    beam.SetLocalRotation(LookRotation(way));
    SceneObject& light = beam.AddChild("light");
    for (const auto& [width, paint] :
         {std::pair(0.05f, LightPaint(Color::Hex(0xffd0d0))), {0.13f, LightPaint(kRed.WithAlpha(0.5f))}})
        AddLight(light, "ray", shapes::Box({width, width, 1}).Move(Vec3{0, 0, 0.5f}), paint);
    beam.AddComponent<LaserElement>([&](LaserElement& laser) {
        laser.laserMaxLen = length;
        laser.referenceLaserLength = 1;
        laser.laserTransform = &light;
        laser.collisionMask = kStops;
        laser.noCharacterCollision = kStops & ~MaskOf(layers::kLivingBodies);
    });
}

void BuildLaser(SceneObject& object, const ThingSettings& settings) {
    const std::vector<Vec3> way = settings.Points("way");
    if (way.size() != 2) settings.Complain("way", "the two ends of the beam");
    object.SetPose({way[0], LookRotation(way[1] - way[0])});
    const float length = glm::length(way[1] - way[0]);
    std::vector<Ref<MeshRenderer>> lamps;
    static const auto live = LightPaint(kRed), off = LightPaint(Color::Hex(0x4a6b5c));
    for (const float place : {0.0f, length}) {
        AddPart(object, "post", Post(), {0, 0, place});
        lamps.push_back(
            &AddLight(object, "lamp", shapes::BeveledBox({0.2f, 0.1f, 0.2f}, 0.03f), live, {0, 1.1f, place}));
    }
    AddBeam(object, {0, kHeights[0], 0}, kForward, length);
    AddBeam(object, {0, kHeights[1], length}, -kForward, length);
    object.AddComponent<LasersTrap>([&](LasersTrap& trap) {
        trap.damagePeriod = 0.6f;
        trap.damageAmount = 1.5f;
        trap.deactivatedWires = lamps;
        trap.activatedMat = live;
        trap.deactivatedMat = off;
        trap.electrocuteEffect = &kElectrocution;
    });
    JoinCircuit(object, settings);
}
}  // namespace

void AddLasers(ThingCatalogue& catalogue) { catalogue.Add("laser", BuildLaser); }

}  // namespace game
