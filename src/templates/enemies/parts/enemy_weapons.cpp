#include "templates/enemies/parts/enemy_weapons.h"

#include <array>
#include <map>

#include "engine/render/mesh_shapes.h"
#include "templates/core/figures/part_shapes.h"

namespace game::arms {
namespace {
using parts::Block;

constexpr Color kSteel = Color::Hex(0x3c424e), kDark = Color::Hex(0x23262e), kWood = Color::Hex(0xa8683a);
constexpr Color kBrass = Color::Hex(0xffc93c);

// Builds a gun's mesh. Positions are relative to the hand, and the barrel runs forward.
class GunModel {
public:
    GunModel& Box(Color color, Vec3 size, Vec3 at) {
        mesh_.Add(Block(size, std::min({size.x, size.y, size.z}) * 0.25f, color), at);
        return *this;
    }
    GunModel& Barrel(Color color, float radius, float from, float to, float height = 0.03f, float aside = 0) {
        mesh_.Add(shapes::Cylinder(radius, to - from, 10, 0.005f).Paint(color),
                  {aside, height, (from + to) / 2}, {90, 0, 0});
        return *this;
    }
    HeldThing Done(Vec3 muzzle) { return {mesh_.Share(), muzzle}; }

private:
    Mesh mesh_;
};

// Makes one thing for each colour, and returns the same one for the same colour.
template <typename Make>
const HeldThing& OfColor(Color color, Make make) {
    static std::map<std::array<float, 3>, HeldThing> made;
    const auto [thing, isNew] = made.try_emplace({color.r, color.g, color.b});
    if (isNew) thing->second = make();
    return thing->second;
}

}  // namespace

const HeldThing& Pistol() {
    static const HeldThing thing = GunModel()
                                       .Box(kDark, {0.06f, 0.16f, 0.08f}, {0, 0, 0})
                                       .Box(kSteel, {0.075f, 0.09f, 0.3f}, {0, 0.08f, 0.1f})
                                       .Done({0, 0.08f, 0.27f});
    return thing;
}

const HeldThing& Rifle() {
    static const HeldThing thing = GunModel()
                                       .Box(kWood, {0.07f, 0.12f, 0.26f}, {0, -0.01f, -0.2f})
                                       .Box(kSteel, {0.085f, 0.12f, 0.34f}, {0, 0.03f, 0.06f})
                                       .Box(kDark, {0.06f, 0.17f, 0.08f}, {0, -0.07f, 0.12f})
                                       .Barrel(kSteel, 0.026f, 0.2f, 0.56f)
                                       .Done({0, 0.03f, 0.58f});
    return thing;
}

const HeldThing& SniperRifle() {
    static const HeldThing thing = GunModel()
                                       .Box(kDark, {0.07f, 0.13f, 0.3f}, {0, -0.01f, -0.24f})
                                       .Box(kSteel, {0.085f, 0.11f, 0.42f}, {0, 0.03f, 0.1f})
                                       .Barrel(kSteel, 0.024f, 0.3f, 0.95f)
                                       .Barrel(kDark, 0.04f, 0.85f, 1.0f)
                                       .Barrel(kDark, 0.045f, -0.05f, 0.25f, 0.14f)
                                       .Barrel(Color::Hex(0x53e0ff), 0.035f, 0.24f, 0.26f, 0.14f)
                                       .Done({0, 0.03f, 1.02f});
    return thing;
}

const HeldThing& Shotgun() {
    static const HeldThing thing = GunModel()
                                       .Box(kWood, {0.08f, 0.14f, 0.28f}, {0, -0.01f, -0.2f})
                                       .Box(kDark, {0.12f, 0.12f, 0.2f}, {0, 0.03f, 0.02f})
                                       .Barrel(kSteel, 0.038f, 0.1f, 0.6f, 0.04f, -0.037f)
                                       .Barrel(kSteel, 0.038f, 0.1f, 0.6f, 0.04f, 0.037f)
                                       .Box(kWood, {0.13f, 0.07f, 0.18f}, {0, 0, 0.32f})
                                       .Done({0, 0.04f, 0.62f});
    return thing;
}

const HeldThing& AssaultRifle() {
    static const HeldThing thing = GunModel()
                                       .Box(kWood, {0.07f, 0.12f, 0.24f}, {0, -0.02f, -0.22f})
                                       .Box(kDark, {0.09f, 0.13f, 0.38f}, {0, 0.03f, 0.06f})
                                       .Box(Color::Hex(0xd8562f), {0.06f, 0.22f, 0.1f}, {0, -0.1f, 0.14f})
                                       .Box(kWood, {0.09f, 0.08f, 0.18f}, {0, 0.03f, 0.34f})
                                       .Barrel(kSteel, 0.027f, 0.4f, 0.62f)
                                       .Done({0, 0.03f, 0.64f});
    return thing;
}

const HeldThing& DrumGun() {
    static const HeldThing thing = [] {
        GunModel gun;
        gun.Box(kWood, {0.07f, 0.12f, 0.24f}, {0, -0.02f, -0.22f})
            .Box(kSteel, {0.09f, 0.12f, 0.36f}, {0, 0.04f, 0.06f})
            .Barrel(kBrass, 0.12f, 0.08f, 0.2f, -0.08f)
            .Box(kWood, {0.07f, 0.13f, 0.07f}, {0, -0.05f, 0.34f})
            .Barrel(kSteel, 0.034f, 0.24f, 0.58f, 0.04f);
        return gun.Done({0, 0.04f, 0.6f});
    }();
    return thing;
}

const HeldThing& Sprayer(Color tank) {
    return OfColor(tank, [&] {
        return GunModel()
            .Barrel(tank, 0.12f, -0.2f, 0.14f, 0.02f)
            .Barrel(kSteel, 0.05f, 0.12f, 0.42f, 0.02f)
            .Barrel(kDark, 0.09f, 0.42f, 0.54f, 0.02f)
            .Done({0, 0.02f, 0.56f});
    });
}

const HeldThing& Blade() {
    static const HeldThing thing = [] {
        Mesh blade = Block({0.05f, 0.2f, 0.06f}, 0.015f, kDark);
        blade.Add(Block({0.05f, 0.03f, 0.17f}, 0.01f, kBrass), {0, 0.11f, 0});
        blade.Add(Block({0.022f, 0.62f, 0.075f}, 0.008f, Color::Hex(0xdfeaf5), {1, 0.6f}), {0, 0.43f, 0});
        return HeldThing{blade.Share(), {0, 0.7f, 0}};
    }();
    return thing;
}

const HeldThing& Shield() {
    static const HeldThing thing = [] {
        // The shield's face looks forward, away from the guard.
        Mesh shield = Block({0.78f, 1.05f, 0.07f}, 0.03f, Color::Hex(0x2f63c9), {0.92f, 1});
        shield.Add(Block({0.86f, 0.1f, 0.1f}, 0.03f, Color::Hex(0xe8eef8)), {0, -0.5f, 0});
        shield.Add(Block({0.5f, 0.16f, 0.02f}, 0.008f, Color::Hex(0x9fe4ff)), {0, 0.3f, 0.04f});
        shield.Add(Block({0.3f, 0.07f, 0.02f}, 0.008f, kBrass), {0, 0, 0.04f});
        return HeldThing{shield.Share(), {0, 0, 0.1f}};
    }();
    return thing;
}

const HeldThing& MortarTube() {
    static const HeldThing thing = GunModel()
                                       .Barrel(Color::Hex(0x5d6b3a), 0.12f, -0.3f, 0.5f, 0.05f)
                                       .Barrel(kDark, 0.14f, 0.46f, 0.56f, 0.05f)
                                       .Barrel(kBrass, 0.135f, 0.05f, 0.12f, 0.05f)
                                       .Done({0, 0.05f, 0.6f});
    return thing;
}

const HeldThing& Minigun() {
    static const HeldThing thing = [] {
        GunModel gun;
        gun.Box(kDark, {0.24f, 0.24f, 0.34f}, {0, 0.02f, -0.04f});
        for (int i = 0; i < 6; ++i) {
            const Vec3 out = AngleAxis(60.0f * static_cast<float>(i), kForward) * kUp * 0.07f;
            gun.Barrel(kSteel, 0.026f, 0.12f, 0.7f, 0.02f + out.y, out.x);
        }
        gun.Barrel(kBrass, 0.11f, 0.5f, 0.55f, 0.02f);
        return gun.Done({0, 0.02f, 0.74f});
    }();
    return thing;
}

const HeldThing& PowerFist(Color color) {
    return OfColor(color, [&] {
        return GunModel()
            .Box(color, {0.3f, 0.3f, 0.3f}, {0, 0, 0.05f})
            .Barrel(kDark, 0.09f, 0.18f, 0.34f, 0)
            .Barrel(kBrass, 0.07f, 0.32f, 0.36f, 0)
            .Done({0, 0, 0.4f});
    });
}

// The broad snow shovel of the boss who drives the snow plough.
const HeldThing& SnowShovel() {
    static const HeldThing thing = [] {
        GunModel shovel;
        shovel.Barrel(kWood, 0.035f, -0.45f, 0.6f, 0)
            .Box(kDark, {0.22f, 0.06f, 0.07f}, {0, 0, -0.46f})
            .Box(Color::Hex(0xd8352f), {0.86f, 0.34f, 0.07f}, {0, -0.04f, 0.62f})
            .Box(Color::Hex(0xdfeaf5), {0.9f, 0.07f, 0.09f}, {0, -0.2f, 0.64f});
        return shovel.Done({0, 0.04f, 0.75f});
    }();
    return thing;
}

}  // namespace game::arms
