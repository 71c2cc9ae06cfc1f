#include "templates/screens/rewards/chest_models.h"

#include <array>
#include <cmath>

#include "engine/canvas/icons.h"
#include "engine/physics/layers.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/tweens/object_tweens.h"
#include "game/screens/rewards/chest_motion.h"
#include "game/screens/rewards/chest_visual.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"

namespace game {
namespace {

struct ChestLook {
    const char* name;
    Color wood, woodDark, metal, gem, light;
    int studs;  // along each band
};
constexpr std::array<ChestLook, 5> kLooks{{
    {"Wooden chest", Color::Hex(0xB9743A), Color::Hex(0x8A4F22), Color::Hex(0xD9DFE8), Color::Hex(0x6FD3FF),
     Color::Hex(0xFFE08A), 2},
    {"Silver chest", Color::Hex(0x4F86E8), Color::Hex(0x2F55B0), Color::Hex(0xEAF1FA), Color::Hex(0xFF6FA8),
     Color::Hex(0xA8E4FF), 3},
    {"Royal chest", Color::Hex(0x9A4FE0), Color::Hex(0x6427A8), Color::Hex(0xFFC93A), Color::Hex(0x5CF0B0),
     Color::Hex(0xFFD8FF), 4},
    {"Frosted chest", Color::Hex(0x8FDCF5), Color::Hex(0x3C86C4), Color::Hex(0xFFFFFF), Color::Hex(0x2A8CF0),
     Color::Hex(0xD8F6FF), 2},
    {"Glacier chest", Color::Hex(0x4F7CF0), Color::Hex(0x2A3FA8), Color::Hex(0xFFC93A), Color::Hex(0xFF6FA8),
     Color::Hex(0xBCE4FF), 4},
}};

// The chest's size in metres. Its width lies along X, and its front faces -Z.
constexpr float kWidth = 1.7f, kDepth = 1.1f, kBody = 0.72f, kLid = kDepth / 2;
constexpr float kWall = 0.1f, kBand = 0.17f;

// The rounded lid. Its lower edge is at y 0, and the hinge is the origin.
Mesh Roof(float width, float radius, Color color) {
    std::vector<Vec2> arch;
    constexpr int kSteps = 10;
    for (int i = 0; i <= kSteps; ++i) {
        const float angle = glm::radians(180.0f * static_cast<float>(i) / kSteps);
        arch.push_back({-std::cos(angle) * radius, std::sin(angle) * radius * 0.86f});
    }
    // The lid is extruded upwards, then laid on its side along the chest.
    return shapes::Extrude(arch, width, 0.03f)
        .Move({0, -width / 2, 0})
        .Rotate({0, 0, 90})
        .Rotate({-90, 0, 0})
        .Move({0, 0, -kDepth / 2})
        .Paint(color);
}

Mesh BodyMesh(const ChestLook& look) {
    Mesh mesh;
    const auto block = [&](Vec3 size, Vec3 at, Color color, float bevel = 0.03f) {
        mesh.Add(shapes::BeveledBox(size, bevel).Paint(color), at);
    };
    const float side = (kWidth - kWall) / 2, front = (kDepth - kWall) / 2;
    block({kWidth, kWall, kDepth}, {0, kWall / 2, 0}, look.woodDark);
    for (const float way : {-1.0f, 1.0f}) {
        block({kWall, kBody, kDepth}, {way * side, kBody / 2, 0}, look.wood);
        block({kWidth, kBody, kWall}, {0, kBody / 2, way * front}, look.wood);
        // Bands of metal with studs run around the chest.
        const float x = way * kWidth * 0.3f;
        for (const float z : {-1.0f, 1.0f})
            block({kBand, kBody + 0.02f, kWall + 0.02f}, {x, kBody / 2, z * (front + 0.03f)}, look.metal);
        for (int i = 0; i < look.studs; ++i) {
            const float y = kBody * (static_cast<float>(i) + 0.5f) / static_cast<float>(look.studs);
            mesh.Add(shapes::Sphere(0.045f, 8, 5).Paint(look.woodDark), {x, y, -kDepth / 2 - 0.03f});
        }
        for (const float z : {-1.0f, 1.0f})
            block({0.16f, 0.16f, 0.16f}, {way * (kWidth / 2 - 0.03f), 0.07f, z * (kDepth / 2 - 0.03f)},
                  look.metal);
    }
    block({kWidth + 0.05f, 0.09f, kDepth + 0.05f}, {0, 0.05f, 0}, look.metal);
    return mesh;
}

// The gold that fills the chest up to the brim.
Mesh GoldMesh() {
    const Color gold = Color::Hex(0xFFC93A), shade = Color::Hex(0xE89A1E);
    Mesh heap = shapes::Sphere(0.5f, 12, 8).Paint(shade);
    heap.Move(glm::scale(Mat4(1), Vec3(1.45f, 0.55f, 0.85f)));
    const Mesh coin = shapes::Cylinder(0.11f, 0.035f, 12, 0.01f).Paint(gold);
    constexpr int kCoins = 42;
    for (int i = 0; i < kCoins; ++i) {
        // The coins are spread evenly, in the pattern of sunflower seeds.
        const float out = std::sqrt((static_cast<float>(i) + 0.5f) / kCoins),
                    turn = 137.5f * static_cast<float>(i);
        const Vec3 way = Yaw(turn) * kForward * out;
        heap.Add(coin, {way.x * 0.66f, 0.27f * std::sqrt(1.02f - out * out) + 0.01f, way.z * 0.38f},
                 {way.z * 50, turn, -way.x * 50});
    }
    return heap;
}

Mesh LidMesh(const ChestLook& look) {
    Mesh mesh = Roof(kWidth, kLid, look.wood);
    for (const float way : {-1.0f, 1.0f}) {
        mesh.Add(Roof(kBand, kLid + 0.035f, look.metal), {way * kWidth * 0.3f, 0.01f, 0});
        mesh.Add(Roof(0.08f, kLid + 0.02f, look.metal), {way * (kWidth / 2 - 0.03f), 0.01f, 0});
    }
    // The inside of the lid, seen when the chest is open.
    mesh.Add(shapes::BeveledBox({kWidth - 0.22f, 0.03f, kDepth - 0.24f}, 0.01f).Paint(look.woodDark),
             {0, 0, -kDepth / 2});
    const Vec3 lock{0, 0, -kDepth - 0.04f};
    mesh.Add(shapes::BeveledBox({0.34f, 0.36f, 0.12f}, 0.04f).Paint(look.metal), lock);
    mesh.Add(shapes::Sphere(0.1f, 8, 6).Paint(look.gem), lock - kForward * 0.05f);
    return mesh;
}

// Meshes that are made once, since several screens have chests.
struct ChestMeshes {
    explicit ChestMeshes(const ChestLook& look)
        : body(BodyMesh(look).Share()), lid(LidMesh(look).Share()), gold(GoldMesh().Share()) {}
    std::shared_ptr<Mesh> body, lid, gold;
};

SceneObject& AddPart(SceneObject& parent, const char* name, const std::shared_ptr<Mesh>& mesh) {
    SceneObject& object = parent.AddChild(name);
    AddModel(object, mesh);
    return object;
}

SceneObject& AddLight(SceneObject& parent, const char* name, const char* icon, float size, Color color,
                      int order) {
    SceneObject& object = parent.AddChild(name);
    object.AddComponent<SpriteRenderer>([&](SpriteRenderer& light) {
        auto sprite = std::make_shared<Sprite>(*Icons::Get(icon, 256));
        sprite->pixelsPerUnit = sprite->area.width / size;
        light.sprite = std::move(sprite);
        light.color = color;
        light.order = order;
    });
    return object;
}

// Rays of light that turn all the time.
class TurningRays final : public Component {
public:
    void OnStarted() override {
        tween::Spin(Object(), kForward * 360.0f, 14).SetEase(Ease::Linear).SetLoops(kEndless);
    }
};

SceneObject& AddChestGlow(SceneObject& chest, const ChestLook& look) {
    SceneObject& glow = chest.AddChild("Glow");
    glow.SetLocalPosition({0, 0.55f, 1.6f});
    AddLight(glow, "Halo", "glow", 4.6f, look.light.WithAlpha(0.75f), -3);
    AddLight(glow, "Rays", "rays", 4.5f, look.light.WithAlpha(0.55f), -2).AddComponent<TurningRays>();
    return glow;
}

ParticleSystem& AddParticles(SceneObject& chest, const char* name, Vec3 place) {
    SceneObject& object = chest.AddChild(name);
    object.SetLocalPosition(place);
    object.SetLocalRotation(LookRotation(kUp, kForward));
    return object.AddComponent<ParticleSystem>([](ParticleSystem& part) { part.playsWhenEnabled = false; });
}

// Coins and sparks burst out of the chest when it opens.
ParticleSystem& AddTreasure(SceneObject& chest, const ChestLook& look) {
    static const auto coin = shapes::Cylinder(0.5f, 0.16f, 12, 0.04f).Paint(Color::Hex(0xFFC93A)).Share();
    ParticleSystem& coins = AddParticles(chest, "Treasure", {0, kBody, 0});
    MakeThings(coins, coin, {4, 7.5f}, {0.13f, 0.24f}, {0.9f, 1.3f});
    coins.shape = ParticleSystem::Shape::Cone;
    coins.coneAngle = 32;
    coins.radius = 0.4f;
    coins.groundHeight = -1e9f;
    coins.duration = 0.3f;
    coins.bursts = {{0, 16}, {0.1f, 10}, {0.22f, 8}};
    ParticleSystem& sparks = AddParticles(coins.Object(), "Sparks", kZero);
    sparks.Object().SetLocalRotation(kNoRotation);
    MakeSparks(sparks, {3, 8}, {0.05f, 0.12f}, {0.4f, 0.9f}, Gradient(kWhite, look.light));
    sparks.duration = 0.1f;
    sparks.coneAngle = 50;
    sparks.radius = 0.5f;
    sparks.gravity = 6;
    sparks.bursts = {{0, 50}};
    return coins;
}

ParticleSystem& AddRisingStars(SceneObject& chest, const ChestLook& look) {
    ParticleSystem& stars = AddParticles(chest, "Rising stars", {0, kBody * 0.7f, 0});
    stars.loops = true;
    stars.rate = 16;
    stars.coneAngle = 14;
    stars.radius = 0.6f;
    stars.startSpeed = {0.8f, 2};
    stars.startSize = {0.08f, 0.24f};
    stars.startLifetime = {0.8f, 1.5f};
    stars.startRotation = {0, 360};
    stars.spin = {-120, 120};
    stars.startColor = Gradient(kWhite, look.light);
    stars.colorOverLife = FadesAfter(0.5f);
    stars.SetSharedMaterial(StarPaint());
    return stars;
}

// The glitter of a closed chest.
ParticleSystem& AddGlitter(SceneObject& chest) {
    ParticleSystem& glitter = AddParticles(chest, "Glitter", {0, 0.7f, -0.3f});
    glitter.loops = true;
    glitter.rate = 5;
    glitter.shape = ParticleSystem::Shape::Box;
    glitter.boxSize = {2, 0.9f, 1.4f};
    glitter.startSpeed = 0;
    glitter.startSize = {0.12f, 0.26f};
    glitter.startLifetime = {0.5f, 0.9f};
    glitter.spin = {-90, 90};
    glitter.sizeOverLife = Curve::Smooth({{0, 0}, {0.4f, 1}, {1, 0}});
    glitter.SetSharedMaterial(StarPaint());
    return glitter;
}

ParticleSystem& AddClickStars(SceneObject& chest, const ChestLook& look) {
    ParticleSystem& stars = AddParticles(chest, "Click", {0, kBody, 0});
    MakeSparks(stars, {2, 5}, {0.06f, 0.12f}, {0.3f, 0.6f}, Gradient(kWhite, look.light));
    stars.duration = 0.05f;
    stars.coneAngle = 70;
    stars.radius = 0.6f;
    stars.bursts = {{0, 18}};
    return stars;
}

void BuildChest(SceneObject& chest, const ChestLook& look, const ChestMeshes& meshes) {
    SceneObject& glow = AddChestGlow(chest, look);
    SceneObject& body = chest.AddChild("Body");
    // Turned a little to the side, so that the chest doesn't look flat.
    SceneObject& model = body.AddChild("Model");
    model.SetLocalRotation(Yaw(-16));
    AddPart(model, "Box", meshes.body);
    AddPart(model, "Gold", meshes.gold).SetLocalPosition({0, kBody * 0.58f, 0});
    SceneObject& lid = model.AddChild("Lid");
    lid.SetLocalPosition({0, kBody, kDepth / 2});
    AddPart(lid, "Roof", meshes.lid);
    SceneObject& inside = AddLight(model, "Light inside", "glow", 1.5f, look.light, 1);
    inside.SetLocalPosition({0, kBody * 0.8f, 0});
    inside.SetLocalRotation(LookRotation(kUp, kForward));

    ParticleSystem& treasure = AddTreasure(chest, look);
    ParticleSystem& stars = AddRisingStars(chest, look);
    ParticleSystem& glitter = AddGlitter(chest);
    ParticleSystem& click = AddClickStars(chest, look);
    ChestMotion& motion = chest.AddComponent<ChestMotion>([&](ChestMotion& part) {
        part.body = &body;
        part.lid = &lid;
    });
    chest.SetLayerOfAll(layers::kInterface);
    chest.AddComponent<UIRewardChestVisual>([&](UIRewardChestVisual& visual) {
        visual.motion = &motion;
        visual.caseParticles = &treasure;
        visual.caseParticles2 = &stars;
        visual.outsideParticles = &glitter;
        visual.clickParticles = &click;
        visual.backGroundGlow = &glow;
    });
}

}  // namespace

std::span<const Template> ChestModels() {
    static const std::vector<Template> models = [] {
        std::vector<Template> made;
        for (const ChestLook& look : kLooks)
            made.push_back({look.name, [&look, meshes = ChestMeshes(look)](SceneObject& object) {
                                BuildChest(object, look, meshes);
                            }});
        return made;
    }();
    return models;
}

}  // namespace game
