#include "templates/weapons/modifications/modification_effects.h"

#include "engine/core/random.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"
#include "game/level_content/minigames/wire.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;
using Look = ParticleSystem::Look;

constexpr Color kIce = Color::Hex(0x8fe6ff), kSpark = Color::Hex(0x9db8ff);

template <typename SetUp>
void AddBurst(SceneObject& object, int count, SetUp&& setUp) {
    object.AddComponent<ParticleSystem>([&](ParticleSystem& burst) {
        burst.duration = 0.05f;
        burst.bursts = {{0, count}};
        burst.maxParticles = count;
        setUp(burst);
    });
}

template <typename SetUp>
void AddStream(SceneObject& object, float rate, SetUp&& setUp) {
    object.AddComponent<ParticleSystem>([&](ParticleSystem& stream) {
        stream.loops = true;
        stream.rate = rate;
        setUp(stream);
    });
}

void BuildFlames(SceneObject& object) {
    AddStream(object, 70, [](ParticleSystem& flames) {
        flames.shape = Shape::Sphere;
        flames.radius = 0.45f;
        flames.startSpeed = {0, 0.4f};
        flames.gravity = -5;
        flames.startSize = {0.25f, 0.55f};
        flames.startRotation = {0, 360};
        flames.startLifetime = {0.3f, 0.55f};
        flames.startColor = {Color::Hex(0xff6a1f), Color::Hex(0xffd54a)};
        flames.sizeOverLife = Curve::Smooth({{0, 0.5f}, {0.3f, 1}, {1, 0}});
        flames.order = 1;
        flames.SetSharedMaterial(PuffPaint());
    });
}

// --- frost

const std::shared_ptr<Mesh>& IceSplinter() {
    static const auto mesh = [] {
        Mesh splinter = shapes::Cone(0.28f, 0, 0.6f, 4).Paint(kIce);
        return splinter.Add(shapes::Cone(0, 0.28f, 0.35f, 4).Paint(kWhite), {0, -0.47f, 0}).Flat().Share();
    }();
    return mesh;
}

void AddSplinters(SceneObject& object, int count, float speed, FloatRange size) {
    static const auto lit = std::make_shared<Material>("surface");
    AddBurst(object, count, [=](ParticleSystem& splinters) {
        splinters.look = Look::Solid;
        splinters.mesh = IceSplinter();
        splinters.shape = Shape::Hemisphere;
        splinters.radius = 0.25f;
        splinters.startSpeed = {speed * 0.4f, speed};
        splinters.gravity = 12;
        splinters.startSize = size;
        splinters.startRotation = {0, 360};
        splinters.spin = {-540, 540};
        splinters.startLifetime = {0.7f, 1.2f};
        splinters.groundHeight = 0.06f;
        splinters.sizeOverLife = Curve::Smooth({{0, 1}, {0.75f, 1}, {1, 0}});
        splinters.SetSharedMaterial(lit);
    });
}

void AddFrost(SceneObject& object, int count, float size) {
    AddBurst(object, count, [=](ParticleSystem& frost) {
        frost.shape = Shape::Sphere;
        frost.radius = 0.2f;
        frost.startSpeed = {0.4f, 1.6f};
        frost.drag = 3;
        frost.startSize = {size * 0.6f, size};
        frost.startRotation = {0, 360};
        frost.startLifetime = {0.4f, 0.8f};
        frost.startColor = {kIce.WithAlpha(0.7f), kWhite.WithAlpha(0.8f)};
        frost.colorOverLife = FadesAfter(0.2f);
        frost.SetSharedMaterial(PuffPaint());
    });
}

void BuildFrostHit(SceneObject& object) {
    AddFrost(object, 6, 0.6f);
    AddSplinters(object.AddChild("Splinters"), 5, 3.5f, {0.12f, 0.2f});
}

void BuildIceSmoke(SceneObject& object) {
    AddStream(object, 14, [](ParticleSystem& smoke) {
        smoke.shape = Shape::Sphere;
        smoke.radius = 0.35f;
        smoke.startSpeed = {0, 0.2f};
        smoke.gravity = 0.6f;
        smoke.startSize = {0.35f, 0.6f};
        smoke.startLifetime = {0.6f, 1};
        smoke.startColor = kWhite.WithAlpha(0.45f);
        smoke.colorOverLife = FadesAfter(0.3f);
        smoke.SetSharedMaterial(PuffPaint());
    });
}

void BuildIceBurst(SceneObject& object) {
    AddFrost(object, 9, 1);
    AddSplinters(object.AddChild("Splinters"), 16, 5.5f, {0.2f, 0.42f});
}

void BuildFrostRing(SceneObject& object) {
    AddBurst(object, 1, [](ParticleSystem& ring) {
        ring.look = Look::Flat;
        ring.shape = Shape::Point;
        ring.startSpeed = 0;
        ring.startSize = 5;  // IceBombModeSO::explosionRadius, both ways
        ring.startLifetime = 1.6f;
        ring.startColor = kIce;
        ring.sizeOverLife = Curve::Smooth({{0, 0.2f}, {0.15f, 1}, {1, 1}});
        ring.colorOverLife = FadesAfter(0.5f);
        ring.SetSharedMaterial(RingPaint());
    });
}

// --- electricity

void BuildElectricity(SceneObject& object) {
    AddStream(object, 40, [](ParticleSystem& sparks) {
        sparks.look = Look::Stretched;
        sparks.stretch = 0.05f;
        sparks.shape = Shape::Sphere;
        sparks.radius = 0.35f;
        sparks.startSpeed = {2, 6};
        sparks.drag = 6;
        sparks.startSize = {0.05f, 0.11f};
        sparks.startLifetime = {0.1f, 0.25f};
        sparks.startColor = {kSpark, kWhite};
        sparks.order = 3;
        sparks.SetSharedMaterial(GlowPaint());
    });
}

// A bolt that wanders from the top of the picture to its bottom, bright inside and blue around.
std::shared_ptr<Sprite> Lightning(uint32_t seed) {
    constexpr int kWidth = 24, kHeight = 100;
    std::vector<uint8_t> pixels(kWidth * kHeight * 4);
    RandomSource random(seed);
    float middle = kWidth / 2, goal = middle;
    for (int y = 0; y < kHeight; ++y) {
        if (y % 9 == 0) goal = random.Range(6.0f, kWidth - 6.0f);
        middle += (goal - middle) * 0.35f;
        for (int x = 0; x < kWidth; ++x) {
            const float away = std::abs(static_cast<float>(x) + 0.5f - middle);
            const Color color = Lerp(kWhite, kSpark, away / 2.5f);
            uint8_t* pixel = &pixels[static_cast<size_t>((y * kWidth + x) * 4)];
            pixel[0] = static_cast<uint8_t>(color.r * 255);
            pixel[1] = static_cast<uint8_t>(color.g * 255);
            pixel[2] = static_cast<uint8_t>(color.b * 255);
            pixel[3] = static_cast<uint8_t>(Clamp01(1.4f - away / 4) * 255);
        }
    }
    const auto texture = std::make_shared<Texture>(kWidth, kHeight);
    texture->Write(0, 0, kWidth, kHeight, pixels.data());
    return Sprite::Whole(texture);
}

// --- hearts, wind and iron

void BuildHearts(SceneObject& object) {
    static const auto heart = [] {
        std::vector<Vec2> outline;
        for (int i = 0; i < 24; ++i) {
            const float t = 2 * kPi * static_cast<float>(i) / 24, s = std::sin(t);
            outline.emplace_back(
                0.5f * s * s * s,
                (13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t)) / 32);
        }
        return shapes::Extrude(outline, 0.16f, 0.03f).Paint(Color::Hex(0xff4f93)).Share();
    }();
    static const auto glowing = std::make_shared<Material>("unlit");
    AddStream(object, 2.2f, [](ParticleSystem& hearts) {
        hearts.look = Look::Solid;
        hearts.mesh = heart;
        hearts.shape = Shape::Circle;
        hearts.radius = 0.25f;
        hearts.startSpeed = {0, 0.15f};
        hearts.gravity = -0.9f;
        hearts.startSize = {0.4f, 0.55f};
        hearts.startLifetime = {0.9f, 1.2f};
        hearts.sizeOverLife = Curve::Smooth({{0, 0}, {0.2f, 1}, {0.8f, 1}, {1, 0}});
        hearts.followsObject = true;
        hearts.SetSharedMaterial(glowing);
    });
}

void BuildWhirlwind(SceneObject& object) {
    const Color light = Color::Hex(0x66ffd0);
    for (const float height : {0.25f, 0.8f, 1.35f}) {
        SceneObject& level = object.AddChild("Wind");
        level.SetLocalPosition({0, height, 0});
        AddBurst(level, 2, [=](ParticleSystem& wind) {
            wind.look = Look::Flat;
            wind.shape = Shape::Point;
            wind.startSpeed = 0;
            wind.startSize = {3 + height * 1.5f, 4 + height * 1.5f};
            wind.startLifetime = {0.35f, 0.55f};
            wind.spin = 720;
            wind.startColor = light.WithAlpha(0.8f);
            wind.sizeOverLife = Curve::Smooth({{0, 0.2f}, {1, 1}});
            wind.colorOverLife = FadesAfter(0.3f);
            wind.SetSharedMaterial(RingPaint());
        });
    }
    AddBurst(object, 26, [=](ParticleSystem& sparks) {
        sparks.look = Look::Stretched;
        sparks.shape = Shape::Circle;
        sparks.radius = 0.6f;
        sparks.startSpeed = {5, 10};
        sparks.drag = 3;
        sparks.gravity = -5;
        sparks.startSize = {0.08f, 0.16f};
        sparks.startLifetime = {0.3f, 0.6f};
        sparks.startColor = {light, kWhite};
        sparks.SetSharedMaterial(GlowPaint());
    });
}

void BuildCable(SceneObject& object) {
    auto& line = object.AddComponent<LineRenderer>(
        [](LineRenderer& cable) { cable.color = Gradient(Color::Hex(0xffc44d), Color::Hex(0xff8a1f)); });
    object.AddComponent<Wire>([&](Wire& wire) {
        wire.line = &line;
        wire.cableWidth = 0.09f;
        wire.totalSegments = 8;
        wire.solverIterations = 4;
    });
}

}  // namespace

const Template kPoisonBurst{
    "Poison burst", [](SceneObject& object) {
        BuildExplosion(object, {Color::Hex(0xeaffb0), Color::Hex(0x6fe03a), Color::Hex(0x3d6b3a)});
    }};
const Template kSauceBurst{
    "Sauce burst", [](SceneObject& object) {
        BuildExplosion(object, {Color::Hex(0xfff3b0), Color::Hex(0xffb52e), Color::Hex(0xc24a2a)});
    }};
const Template kFlames{"Flames", BuildFlames};
const Template kFrostHit{"Frost hit", BuildFrostHit};
const Template kIceSmoke{"Ice smoke", BuildIceSmoke};
const Template kIceBurst{"Ice burst", BuildIceBurst};
const Template kFrostRing{"Frost ring", BuildFrostRing};
const Template kElectricity{"Electricity", BuildElectricity};
const Template kHearts{"Hearts", BuildHearts};
const Template kWhirlwind{"Whirlwind", BuildWhirlwind};
const Template kCable{"Cable", BuildCable};

const std::shared_ptr<Material>& IcePaint() {
    static const auto material = [] {
        auto ice = std::make_shared<Material>("surface", kIce);
        ice->SetInt("_ModColorEnabled", 1);
        ice->SetFloat("_Saturation", 0.1f);
        ice->SetFloat("_ModR", 0.08f);
        ice->SetFloat("_ModG", 0.24f);
        ice->SetFloat("_ModB", 0.4f);
        ice->SetFloat("_Gloss", 0.9f);
        ice->SetFloat("_FlatRimSize", 0.45f);
        ice->SetColor("_FlatRimColor", kWhite.WithAlpha(0.75f));
        return ice;
    }();
    return material;
}

const std::vector<std::shared_ptr<Sprite>>& LightningSprites() {
    static const std::vector sprites{Lightning(3), Lightning(11), Lightning(23), Lightning(42)};
    return sprites;
}

}  // namespace game
