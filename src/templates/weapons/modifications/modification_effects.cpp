#include "templates/weapons/modifications/modification_effects.h"

#include "engine/core/random.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"
#include "game/level_content/minigames/wire.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/models.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;

constexpr Color kIce = Color::Hex(0x8fe6ff), kSpark = Color::Hex(0x9db8ff);

void BuildFlames(SceneObject& object) {
    AddStream(object, 70, [](ParticleSystem& flames) {
        MakeClouds(flames, {0.25f, 0.55f}, {0.3f, 0.55f}, {Color::Hex(0xff6a1f), Color::Hex(0xffd54a)});
        flames.shape = Shape::Sphere;
        flames.radius = 0.45f;
        flames.startSpeed = {0, 0.4f};
        flames.gravity = -5;
        flames.sizeOverLife = Curve::Smooth({{0, 0.5f}, {0.3f, 1}, {1, 0}});
        flames.order = 1;
    });
}

// --- frost

void AddSplinters(SceneObject& object, int count, FloatRange speed, FloatRange size) {
    static const auto splinter = [] {
        Mesh mesh = shapes::Cone(0.28f, 0, 0.6f, 4).Paint(kIce);
        return mesh.Add(shapes::Cone(0, 0.28f, 0.35f, 4).Paint(kWhite), {0, -0.47f, 0}).Flat().Share();
    }();
    AddBurst(object.AddChild("Splinters"), count, [&](ParticleSystem& splinters) {
        MakeThings(splinters, splinter, speed, size, {0.7f, 1.2f});
        splinters.radius = 0.25f;
    });
}

void AddFrost(SceneObject& object, int count, float size) {
    AddBurst(object, count, [=](ParticleSystem& frost) {
        MakeClouds(frost, {size * 0.6f, size}, {0.4f, 0.8f}, {kIce.WithAlpha(0.7f), kWhite.WithAlpha(0.8f)});
        frost.shape = Shape::Sphere;
        frost.radius = 0.2f;
        frost.startSpeed = {0.4f, 1.6f};
        frost.drag = 3;
    });
}

void BuildFrostHit(SceneObject& object) {
    AddFrost(object, 6, 0.6f);
    AddSplinters(object, 5, {1.4f, 3.5f}, {0.12f, 0.2f});
}
void BuildIceBurst(SceneObject& object) {
    AddFrost(object, 9, 1);
    AddSplinters(object, 16, {2.2f, 5.5f}, {0.2f, 0.42f});
}

void BuildIceSmoke(SceneObject& object) {
    AddStream(object, 14, [](ParticleSystem& smoke) {
        MakeClouds(smoke, {0.35f, 0.6f}, {0.6f, 1}, kWhite.WithAlpha(0.45f));
        smoke.shape = Shape::Sphere;
        smoke.radius = 0.35f;
        smoke.startSpeed = {0, 0.2f};
        smoke.gravity = 0.6f;
    });
}

void BuildFrostRing(SceneObject& object) {
    constexpr float kReach = 2.5f;  // metres, as IceBombModeSO::explosionRadius
    AddBurst(object, 1, [](ParticleSystem& ring) {
        MakeRing(ring, 2 * kReach, 1.6f, kIce);
        ring.sizeOverLife = Curve::Smooth({{0, 0.2f}, {0.15f, 1}, {1, 1}});
    });
}

// --- electricity

void BuildElectricity(SceneObject& object) {
    AddStream(object, 40, [](ParticleSystem& sparks) {
        MakeSparks(sparks, {2, 6}, {0.05f, 0.11f}, {0.1f, 0.25f}, {kSpark, kWhite});
        sparks.shape = Shape::Sphere;
        sparks.radius = 0.35f;
        sparks.drag = 6;
    });
}

// A lightning bolt that zigzags from the top of the sprite to its bottom, bright inside and blue around.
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
    AddStream(object, 2.2f, [](ParticleSystem& hearts) {
        hearts.look = ParticleSystem::Look::Solid;
        hearts.mesh = heart;
        hearts.shape = Shape::Circle;
        hearts.radius = 0.25f;
        hearts.startSpeed = {0, 0.15f};
        hearts.gravity = -0.9f;
        hearts.startSize = {0.4f, 0.55f};
        hearts.startLifetime = {0.9f, 1.2f};
        hearts.sizeOverLife = Curve::Smooth({{0, 0}, {0.2f, 1}, {0.8f, 1}, {1, 0}});
        hearts.followsObject = true;
        hearts.SetSharedMaterial(GlowingPaint());
    });
}

void BuildWhirlwind(SceneObject& object) {
    const Color light = Color::Hex(0x66ffd0);
    for (const float height : {0.25f, 0.8f, 1.35f}) {
        SceneObject& level = object.AddChild("Wind");
        level.SetLocalPosition({0, height, 0});
        AddBurst(level, 2, [=](ParticleSystem& wind) {
            MakeRing(wind, 3.5f + height * 1.5f, 0.5f, light.WithAlpha(0.8f));
            wind.spin = 720;
        });
    }
    AddBurst(object, 26, [=](ParticleSystem& sparks) {
        MakeSparks(sparks, {5, 10}, {0.08f, 0.16f}, {0.3f, 0.6f}, {light, kWhite});
        sparks.shape = Shape::Circle;
        sparks.radius = 0.6f;
        sparks.drag = 3;
        sparks.gravity = -5;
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

const std::vector<std::shared_ptr<Sprite>>& LightningSprites() {
    static const std::vector sprites{Lightning(3), Lightning(11), Lightning(23), Lightning(42)};
    return sprites;
}

}  // namespace game
