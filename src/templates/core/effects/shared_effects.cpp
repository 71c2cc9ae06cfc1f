#include "templates/core/effects/shared_effects.h"

#include "engine/core/enum_names.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/play/flat_heights.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;
using Look = ParticleSystem::Look;

constexpr float kFloor = flat::kLight;

Curve Shrinks() { return Curve::Smooth({{0, 1}, {0.6f, 0.9f}, {1, 0}}); }
Curve Grows() { return Curve::Smooth({{0, 0.2f}, {0.35f, 0.8f}, {1, 1}}); }

// One burst, given off at the moment in which the effect is played.
template <typename SetUp>
void AddBurst(SceneObject& object, int count, SetUp&& setUp) {
    object.AddComponent<ParticleSystem>([&](ParticleSystem& burst) {
        burst.playsWhenEnabled = false;
        burst.duration = 0.05f;
        burst.maxParticles = count;
        burst.bursts = {{0, count}};
        setUp(burst);
    });
}

// A ring of light that opens and fades.
void AddFlash(SceneObject& object, Color color, float size) {
    AddBurst(object, 1, [=](ParticleSystem& flash) {
        flash.shape = Shape::Point;
        flash.startSpeed = 0;
        flash.startSize = size;
        flash.startLifetime = 0.35f;
        flash.startColor = color.WithAlpha(0.75f);
        flash.sizeOverLife = Grows();
        flash.colorOverLife = FadesAfter(0.1f);
        flash.SetSharedMaterial(RingPaint());
    });
}

void AddSparkles(SceneObject& object, Color color, int count) {
    AddBurst(object, count, [=](ParticleSystem& sparkles) {
        sparkles.shape = Shape::Sphere;
        sparkles.radius = 0.25f;
        sparkles.startSpeed = {1.5f, 3.5f};
        sparkles.drag = 3;
        sparkles.gravity = -1;
        sparkles.startSize = {0.2f, 0.5f};
        sparkles.startLifetime = {0.4f, 0.75f};
        sparkles.startColor = {color, Lerp(color, kWhite, 0.5f)};
        sparkles.sizeOverLife = Shrinks();
        sparkles.spin = {-180, 180};
        sparkles.SetSharedMaterial(StarPaint());
    });
}

// Solid things that jump up, tumble, and lie on the floor for a moment.
void AddThings(SceneObject& object, const std::shared_ptr<Mesh>& mesh, int count, FloatRange size) {
    AddBurst(object, count, [&](ParticleSystem& things) {
        things.look = Look::Solid;
        things.mesh = mesh;
        things.shape = Shape::Hemisphere;
        things.radius = 0.2f;
        things.startSpeed = {2.5f, 4.5f};
        things.wind = {0, 1.5f, 0};
        things.gravity = 13;
        things.startSize = size;
        things.startRotation = {0, 360};
        things.spin = {-540, 540};
        things.startLifetime = {0.7f, 1};
        things.groundHeight = kFloor + 0.05f;
        things.sizeOverLife = Curve::Smooth({{0, 0.3f}, {0.1f, 1}, {0.8f, 1}, {1, 0}});
        things.castsShadows = true;
        things.SetSharedMaterial(SurfacePaint());
    });
}

// --- the effects; all copies of an effect share its meshes

void BuildBlood(SceneObject& object) {
    const Color blood = Color::Hex(0xe0283c), dark = Color::Hex(0xa3122a);
    AddBurst(object, 16, [=](ParticleSystem& drops) {
        drops.look = Look::Stretched;
        drops.stretch = 0.045f;
        drops.shape = Shape::Hemisphere;
        drops.radius = 0.15f;
        drops.startSpeed = {2, 5.5f};
        drops.gravity = 14;
        drops.startSize = {0.08f, 0.2f};
        drops.startLifetime = {0.35f, 0.6f};
        drops.groundHeight = kFloor;
        drops.startColor = {dark, blood};
        drops.sizeOverLife = Shrinks();
    });
    AddBurst(object.AddChild("Mist"), 3, [=](ParticleSystem& mist) {
        mist.shape = Shape::Sphere;
        mist.radius = 0.12f;
        mist.startSpeed = {0.3f, 1};
        mist.startSize = {0.5f, 0.8f};
        mist.startRotation = {0, 360};
        mist.startLifetime = {0.2f, 0.32f};
        mist.startColor = blood.WithAlpha(0.55f);
        mist.sizeOverLife = Grows();
        mist.colorOverLife = FadesAfter(0.2f);
        mist.SetSharedMaterial(PuffPaint());
    });
    AddBurst(object.AddChild("Spots"), 6, [=](ParticleSystem& spots) {
        spots.look = Look::Flat;
        spots.shape = Shape::Circle;
        spots.radius = 0.3f;
        spots.startSpeed = {0.4f, 2.6f};
        spots.gravity = 40;
        spots.groundHeight = kFloor;
        spots.startSize = {0.15f, 0.42f};
        spots.startLifetime = {1.2f, 1.7f};
        spots.startColor = {dark, blood};
        spots.sizeOverLife = Curve::Smooth({{0, 0}, {0.15f, 0}, {0.25f, 1}, {1, 1}});
        spots.colorOverLife = FadesAfter(0.6f);
        spots.order = -1;
    });
}

void BuildReflection(SceneObject& object) {
    const Color shield = Color::Hex(0x66d9ff);
    AddFlash(object, shield, 3.2f);
    AddSparkles(object.AddChild("Sparkles"), shield, 14);
    AddBurst(object.AddChild("Glow"), 1, [=](ParticleSystem& glow) {
        glow.shape = Shape::Point;
        glow.startSpeed = 0;
        glow.startSize = 3;
        glow.startLifetime = 0.25f;
        glow.startColor = shield.WithAlpha(0.7f);
        glow.colorOverLife = FadesAfter(0);
        glow.SetSharedMaterial(GlowPaint());
    });
}

std::shared_ptr<Mesh> KeyMesh() {
    Mesh key = shapes::Torus(0.22f, 0.11f, 12, 6).Rotate({90, 0, 0});
    key.Add(shapes::BeveledBox({0.11f, 0.6f, 0.11f}, 0.02f), {0, -0.5f, 0});
    key.Add(shapes::BeveledBox({0.2f, 0.1f, 0.1f}, 0.02f), {0.12f, -0.72f, 0});
    key.Add(shapes::BeveledBox({0.16f, 0.1f, 0.1f}, 0.02f), {0.1f, -0.52f, 0});
    return key.Paint(Color::Hex(0xffc933)).Share();
}
std::shared_ptr<Mesh> CoinMesh(Color color) {
    Mesh coin = shapes::Cylinder(0.5f, 0.16f, 12, 0.04f).Paint(color);
    return coin.Add(shapes::Cylinder(0.32f, 0.2f, 12).Paint(Lerp(color, kWhite, 0.4f)), kZero).Share();
}
std::shared_ptr<Mesh> NoteMesh() {
    Mesh note = shapes::BeveledBox({1, 0.08f, 0.55f}, 0.02f).Paint(Color::Hex(0x4cc25a));
    return note.Add(shapes::Cylinder(0.16f, 0.1f, 10).Paint(Color::Hex(0xd9f5c8)), kZero).Share();
}

void BuildKey(SceneObject& object) {
    static const auto key = KeyMesh();
    AddFlash(object, Color::Hex(0xffd24d), 2.2f);
    AddSparkles(object.AddChild("Sparkles"), Color::Hex(0xffd24d), 12);
    AddThings(object.AddChild("Keys"), key, 3, {0.45f, 0.6f});
}

void BuildMoney(SceneObject& object) {
    static const auto note = NoteMesh();
    AddThings(object, note, 9, {0.35f, 0.5f});
    AddSparkles(object.AddChild("Sparkles"), Color::Hex(0x9bf08a), 6);
}

void BuildGold(SceneObject& object) {
    static const auto coin = CoinMesh(Color::Hex(0xffb820));
    AddThings(object, coin, 11, {0.26f, 0.38f});
    AddFlash(object.AddChild("Flash"), Color::Hex(0xffd24d), 1.8f);
    AddSparkles(object.AddChild("Sparkles"), Color::Hex(0xffe07a), 7);
}

void BuildTokens(SceneObject& object) {
    static const auto token = CoinMesh(Color::Hex(0x9a5cf0));
    AddThings(object, token, 8, {0.28f, 0.4f});
    AddFlash(object.AddChild("Flash"), Color::Hex(0xb98aff), 1.8f);
    AddSparkles(object.AddChild("Sparkles"), Color::Hex(0xcba6ff), 7);
}

void BuildSurvivalExperience(SceneObject& object) {
    const Color light = Color::Hex(0x4de8c2);
    AddBurst(object, 9, [=](ParticleSystem& orbs) {
        orbs.shape = Shape::Circle;
        orbs.radius = 0.5f;
        orbs.startSpeed = {0.2f, 0.8f};
        orbs.gravity = -7;
        orbs.startSize = {0.22f, 0.45f};
        orbs.startLifetime = {0.45f, 0.8f};
        orbs.startColor = {light, Color::Hex(0xb6ffe9)};
        orbs.sizeOverLife = Shrinks();
        orbs.SetSharedMaterial(GlowPaint());
    });
    AddFlash(object.AddChild("Flash"), light, 1.6f);
}

void BuildRobotBlood(SceneObject& object) {
    static const auto bolt = shapes::Cylinder(0.5f, 0.5f, 6).Paint(Color::Hex(0x59657a)).Share();
    AddBurst(object, 18, [](ParticleSystem& sparks) {
        sparks.look = Look::Stretched;
        sparks.stretch = 0.05f;
        sparks.shape = Shape::Hemisphere;
        sparks.radius = 0.1f;
        sparks.startSpeed = {4, 8};
        sparks.gravity = 11;
        sparks.drag = 1.5f;
        sparks.startSize = {0.05f, 0.1f};
        sparks.startLifetime = {0.25f, 0.55f};
        sparks.groundHeight = kFloor;
        sparks.startColor = {Color::Hex(0xffa726), Color::Hex(0xfff3b0)};
        sparks.SetSharedMaterial(GlowPaint());
    });
    AddBurst(object.AddChild("Bolts"), 6, [](ParticleSystem& bolts) {
        bolts.look = Look::Solid;
        bolts.mesh = bolt;
        bolts.shape = Shape::Hemisphere;
        bolts.startSpeed = {2, 4};
        bolts.gravity = 13;
        bolts.startSize = {0.1f, 0.17f};
        bolts.spin = {-720, 720};
        bolts.startLifetime = {0.6f, 0.9f};
        bolts.groundHeight = kFloor + 0.05f;
        bolts.sizeOverLife = Curve::Smooth({{0, 1}, {0.8f, 1}, {1, 0}});
        bolts.SetSharedMaterial(SurfacePaint());
    });
    AddBurst(object.AddChild("Smoke"), 4, [](ParticleSystem& smoke) {
        smoke.shape = Shape::Sphere;
        smoke.radius = 0.15f;
        smoke.startSpeed = {0.3f, 0.9f};
        smoke.gravity = -1.5f;
        smoke.startSize = {0.5f, 0.9f};
        smoke.startRotation = {0, 360};
        smoke.startLifetime = {0.4f, 0.7f};
        smoke.startColor = Color::Hex(0x3b4252, 0.6f);
        smoke.sizeOverLife = Grows();
        smoke.colorOverLife = FadesAfter(0.15f);
        smoke.SetSharedMaterial(PuffPaint());
    });
}

struct SharedEffect {
    PSType type;
    Template prefab;
};
SharedEffect Effect(PSType type, void (*build)(SceneObject&)) {
    return {type, {NameOf(type), [=](SceneObject& object) {
                       build(object);
                       object.AddComponent<PSWrapper>([=](PSWrapper& wrapper) { wrapper.psType = type; });
                   }}};
}
}  // namespace

std::vector<PSPool::PSPoolSettings> SharedEffects() {
    static const std::array effects = {
        Effect(PSType::Blood, BuildBlood),
        Effect(PSType::Reflection, BuildReflection),
        Effect(PSType::Key, BuildKey),
        Effect(PSType::Money, BuildMoney),
        Effect(PSType::Gold, BuildGold),
        Effect(PSType::Tokens, BuildTokens),
        Effect(PSType::SurvivalExperience, BuildSurvivalExperience),
        Effect(PSType::RobotBlood, BuildRobotBlood),
    };
    std::vector<PSPool::PSPoolSettings> pools;
    for (const auto& [type, prefab] : effects)
        pools.push_back({type, &prefab, type == PSType::Blood ? 10 : 5});
    return pools;
}

}  // namespace game
