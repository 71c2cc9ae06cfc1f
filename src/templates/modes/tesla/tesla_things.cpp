#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/texture.h"
#include "engine/scene/scene.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/doors.h"
#include "game/modes/tesla/tesla_controller.h"
#include "game/modes/tesla/tesla_generator.h"
#include "game/modes/tesla/tesla_tower.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/enemies/parts/danger_marks.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/tesla/tesla.h"

// The boss's shield and its generators shine violet, the towers that strike the hero yellow.
namespace game {
namespace {
constexpr Color kDark = Color::Hex(0x2b2f4a), kSteel = Color::Hex(0xa9b4c6), kCopper = Color::Hex(0xe08a3c);
constexpr Color kPower = Color::Hex(0x9b6bff), kBright = Color::Hex(0xe6d4ff), kBolt = Color::Hex(0xfff3a0);
constexpr Color kDanger = Color::Hex(0xffc21f);

// The controller of the boss fight, created at the first call. The fight's parts can be anywhere in the
// level, so they find it through this function.
TeslaController& FightIn(Scene& scene) {
    const std::vector<TeslaController*> fights = scene.FindAll<TeslaController>();
    return fights.empty() ? scene.Create("Tower fight").AddComponent<TeslaController>() : *fights.front();
}

ParticleSystem& AddSparks(SceneObject& parent, Vec3 place, float rate, Color color) {
    SceneObject& object = parent.AddChild("sparks");
    object.SetLocalPosition(place);
    return AddStream(object, rate, [&](ParticleSystem& sparks) {
        MakeSparks(sparks, {0.8f, 2.2f}, {0.05f, 0.1f}, {0.2f, 0.4f}, {kBright, color});
        sparks.shape = ParticleSystem::Shape::Sphere;
        sparks.radius = 0.3f;
        sparks.playsWhenEnabled = false;
    });
}

// Turns its object while it is enabled.
class Spinner final : public Component {
public:
    float speed = 120;  // degrees a second
    void OnFrame() override {
        Object().SetLocalRotation(Yaw(speed * Time::Delta()) * Object().LocalRotation());
    }
};

// --- a generator behind its door

constexpr float kDoorDistance = 1.5f;  // metres along the generator's forward axis

void AddLoosePart(SceneObject& parent, const PropModel& model, Vec3 at, Vec3 size, TeslaGenerator& made) {
    SceneObject& part = AddPart(parent, "part", model, at);
    part.SetLayer(layers::kLooseParts);
    made.generatorPartsColliders.push_back(&part.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetSize(size);
        box.SetCenter({0, size.y / 2, 0});
        box.SetEnabled(false);
    }));
    made.generatorParts.push_back(&part.AddComponent<Rigidbody>([](Rigidbody& body) {
        body.SetMass(3);
        body.SetKinematic(true);
    }));
}

void AddWires(SceneObject& generator, TeslaGenerator& made) {
    static const auto live = LightPaint(kPower), dead = LightPaint(Color::Hex(0x4a4f6b));
    SceneObject& wires = generator.AddChild("wires");
    for (const float side : {-0.3f, 0.0f, 0.3f})
        AddLight(wires, "wire", shapes::BeveledBox({0.08f, 0.05f, kDoorDistance + 0.9f}, 0.02f), dead,
                 {side, 0.03f, kDoorDistance / 2 + 0.45f});
    made.wiresRoot = &wires;
    made.activeWireMat = live;
    made.disabledWireMat = dead;
}

// Guards who stand behind the door with the generator, and come out when it opens.
void AddGuards(SceneObject& generator, const ThingSettings& settings, TeslaGenerator& made) {
    for (const Vec3& place : settings.Points("guards")) {
        SceneObject& guard = generator.Scene()->Create("guard");
        guard.SetPose({place, generator.Rotation()});
        FindEnemyKind("enemy_johnny")->prefab.build(guard);
        made.associatedEnemies.push_back(guard.GetComponent<EnemyFSM>());
    }
}

// The coil's parts, which fall apart when the generator is destroyed.
void AddCoilParts(SceneObject& coil, TeslaGenerator& made) {
    for (int ring = 0; ring < 3; ++ring) {
        const float step = static_cast<float>(ring);
        const PropModel model = PropModel()
                                    .Tube(ring % 2 ? kSteel : kCopper, 0.36f - 0.05f * step, 0.2f, kZero)
                                    .Shining()
                                    .Tube(kPower, 0.2f, 0.26f, kZero);
        AddLoosePart(coil, model, {0, 0.3f + 0.27f * step, 0}, {0.6f, 0.2f, 0.6f}, made);
    }
    AddLoosePart(coil, PropModel().Shining().Ball(kBright, Vec3(0.44f), kZero), {0, 1.1f, 0}, Vec3(0.44f),
                 made);
}

ParticleSystem& AddBlast(SceneObject& generator) {
    SceneObject& blast = generator.AddChild("blast");
    blast.SetLocalScale(1.6f);
    // Has no particles of its own: playing it plays the particle systems of its children.
    ParticleSystem& head =
        blast.AddComponent<ParticleSystem>([](ParticleSystem& made) { made.playsWhenEnabled = false; });
    BuildExplosion(blast, {kBright, kPower, Color::Hex(0x4a4352)});
    for (ParticleSystem* part : blast.GetComponentsInChildren<ParticleSystem>(true))
        part->playsWhenEnabled = false;
    return head;
}

void BuildGenerator(SceneObject& object, const ThingSettings& settings) {
    AddPart(object, "base",
            PropModel().Box(kDark, {1.1f, 0.14f, 1.1f}, kZero).Tube(kSteel, 0.42f, 0.16f, {0, 0.14f, 0}));
    SceneObject& coil = object.AddChild("coil");
    SceneObject& door = object.AddChild("door");
    door.SetLocalPosition({0, 0, kDoorDistance});
    BuildElectricDoor(door, settings);
    TeslaGenerator& generator = object.AddComponent<TeslaGenerator>([&](TeslaGenerator& made) {
        AddCoilParts(coil, made);
        made.collider = &object.AddComponent<BoxCollider>([](BoxCollider& box) {
            box.SetSize({0.9f, 1.4f, 0.9f});
            box.SetCenter({0, 0.7f, 0});
        });
        made.navMeshObstacle = &object.AddComponent<NavigationObstacle>([](NavigationObstacle& obstacle) {
            obstacle.SetSize({1.1f, 2, 1.1f});
            obstacle.SetCenter({0, 1, 0});
        });
        made.animator = &coil.AddComponent<Spinner>();
        made.electricParticle = &AddSparks(object, {0, 1, 0}, 14, kPower);
        made.shieldFX = &AddSparks(object, {0, 1.3f, 0}, 60, kPower);
        made.explosionParticle = &AddBlast(object);
        made.door = door.GetComponent<ElectricDoor>();
        AddWires(object, made);
        AddGuards(object, settings, made);
    });
    FightIn(*object.Scene()).states.push_back({settings.Number("health", 0.5f), &generator});
}

// --- the boss's shield

void AddProtection(SceneObject& place, TeslaController& fight) {
    constexpr float kRadius = 1.4f;
    constexpr Vec3 kMiddle{0, 0.6f, 0};
    // Off centre; otherwise a hero who runs straight up from the lift would stop at the wall instead of
    // sliding along it.
    constexpr Vec3 kAside{0.05f, 0, 0.03f};
    static const auto paint = LightPaint(kPower.WithAlpha(0.35f));
    fight.dome = &AddLight(place, "dome", shapes::Sphere(kRadius + 0.1f, 20, 12), paint, kMiddle).Object();
    fight.dome->SetActive(false);
    SceneObject& wall = place.AddChild("protection");
    wall.AddComponent<SphereCollider>([=](SphereCollider& ball) {
        ball.SetRadius(kRadius);
        ball.SetCenter(kMiddle + kAside);
    });
    wall.SetActive(false);
    fight.protection = &wall;
    fight.protectionRadius = kRadius + 0.4f;
}

void BuildShield(SceneObject& object, const ThingSettings&) {
    AddPart(object, "plate",
            PropModel()
                .Tube(kDark, 1.5f, 0.03f, kZero)
                .Shining()
                .Tube(kPower, 1.3f, 0.035f, kZero)
                .Dull()
                .Tube(kDark, 1.15f, 0.04f, kZero));
    TeslaController& fight = FightIn(*object.Scene());
    fight.shieldPosition = &object;
    SceneObject& effect = object.AddChild("shield");
    effect.SetLocalPosition({0, 0.1f, 0});
    fight.shieldFx = &AddStream(effect, 50, [](ParticleSystem& lights) {
        MakeSparks(lights, {0.5f, 1.4f}, {0.07f, 0.13f}, {0.5f, 0.9f}, {kBright, kPower});
        lights.shape = ParticleSystem::Shape::Circle;
        lights.radius = 1.3f;
        lights.wind = {0, 2, 0};
        lights.playsWhenEnabled = false;
    });
    AddProtection(object, fight);
}

// --- a tower

SpriteRenderer& AddChargeDisc(SceneObject& tower) {
    SceneObject& disc = tower.AddChild("charge");
    disc.SetLocalPosition({0, flat::kLight, 0});
    disc.SetLocalRotation(FromEuler({90, 0, 0}));
    return disc.AddComponent<SpriteRenderer>([](SpriteRenderer& shown) {
        shown.sprite = Sprite::Whole(DiscTexture());
        shown.sprite->pixelsPerUnit = shown.sprite->Size().x;
        shown.color = kDanger.WithAlpha(0.55f);
    });
}

// White and blue alternate, and the pattern runs along the bolt.
const std::shared_ptr<Material>& BoltPaint() {
    static const auto paint = [] {
        constexpr int kLength = 64;
        Picture picture(kLength, 1);
        for (int x = 0; x < kLength; ++x) {
            const float blue = 0.5f + 0.5f * std::sin(2 * kPi * static_cast<float>(x) / kLength);
            const uint8_t color[]{static_cast<uint8_t>(255 - 165 * blue),
                                  static_cast<uint8_t>(255 - 90 * blue), 255, 255};
            std::ranges::copy(color, picture.At(x, 0));
        }
        auto texture = std::make_shared<Texture>(std::move(picture));
        texture->SetWrap(Texture::Wrap::Repeat);
        auto material = std::make_shared<Material>("unlit_transparent");
        material->SetTexture("_MainTex", std::move(texture));
        return material;
    }();
    return paint;
}

void BuildTower(SceneObject& object, const ThingSettings& settings) {
    AddPart(object, "tower",
            PropModel()
                .Tube(kDark, 0.45f, 0.2f, kZero)
                .Cone(kSteel, 0.3f, 0.14f, 1.3f, {0, 0.2f, 0})
                .Tube(kCopper, 0.24f, 0.12f, {0, 0.6f, 0})
                .Tube(kCopper, 0.21f, 0.12f, {0, 0.9f, 0})
                .Tube(kCopper, 0.18f, 0.12f, {0, 1.2f, 0}));
    SceneObject& ball =
        AddPart(object, "ball", PropModel().Shining().Ball(kBolt, Vec3(0.5f), kZero), {0, 1.5f, 0});
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({0.7f, 1.8f, 0.7f});
        box.SetCenter({0, 0.9f, 0});
    });
    object.AddComponent<NavigationObstacle>([](NavigationObstacle& obstacle) {
        obstacle.SetSize({0.8f, 2, 0.8f});
        obstacle.SetCenter({0, 1, 0});
    });
    object.AddComponent<TeslaTower>([&](TeslaTower& tower) {
        SceneObject& start = object.AddChild("lightning");
        start.SetLocalPosition({0, 1.75f, 0});
        tower.lightning.lightningStart = &start;
        tower.lightning.lineRenderer = &start.AddComponent<LineRenderer>([](LineRenderer& bolt) {
            bolt.width = 0.2f;
            bolt.color = {kWhite, kWhite};
            bolt.textureRepeat = 1;
            bolt.SetSharedMaterial(BoltPaint());
            bolt.SetEnabled(false);
        });
        tower.lightning.lightningPoints = 6;
        tower.lightning.pointsOffset = 0.35f;
        tower.lightning.hitParticles = &AddSparks(object, kZero, 70, kBolt);
        tower.weaponRadius = AddReachRing(object, kDanger);
        tower.attackVisualization = &AddChargeDisc(object);
        tower.animator = &ball.AddComponent<Spinner>();
        tower.activeParticle = &AddSparks(object, {0, 1.75f, 0}, 50, kBolt);
        tower.attackParticle = &AddSparks(object, {0, 1.75f, 0}, 0, kBolt);
        tower.startDelay = settings.Number("delay", 0);
        tower.hitDistance = settings.Number("reach", tower.hitDistance);
    });
}

}  // namespace

void AddTeslaThings(ThingCatalogue& catalogue) {
    catalogue.Add("generator", BuildGenerator);
    catalogue.Add("shield", BuildShield);
    catalogue.Add("tesla_tower", BuildTower);
}

}  // namespace game
