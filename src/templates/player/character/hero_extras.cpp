#include "templates/player/character/hero_extras.h"

#include "engine/render/mesh_shapes.h"
#include "templates/core/figures/part_shapes.h"

namespace game {
namespace {
using parts::Block;

constexpr Color kInk = Color::Hex(0x1d1a22);

Mesh Ball(float size, Color color) { return shapes::Sphere(size / 2, 12, 8).Paint(color); }

Mesh Star(float size, float thickness, Color color) {
    std::vector<Vec2> outline;
    for (int i = 0; i < 10; ++i) {
        const Vec3 out = Yaw(36 * static_cast<float>(i)) * kForward * (i % 2 ? size * 0.21f : size / 2);
        outline.push_back({out.x, out.z});
    }
    return shapes::Extrude(outline, thickness).Paint(color);
}

// --- heads

Mesh LongHair() {
    const Color red = Color::Hex(0xd24a2e);
    Mesh hair = Block({0.46f, 0.52f, 0.16f}, 0.06f, red, {1, 1}, {0.7f, 0.7f}).Move({0, 0.12f, -0.2f});
    return hair.Add(Block({0.3f, 0.34f, 0.1f}, 0.04f, parts::Lighter(red, 0.15f), {1, 1}, {0.5f, 0.6f}),
                    {0, 0.05f, -0.27f}, {8, 0, 0});
}

// Around the hood, its ends in the wind.
Mesh KnottedBand(Color color) {
    Mesh band = Block({0.53f, 0.08f, 0.53f}, 0.03f, color).Move({0, 0.36f, -0.015f});
    for (const float side : {-1.0f, 1.0f})
        band.Add(
            Block({0.1f, 0.46f, 0.025f}, 0.01f, side > 0 ? color : parts::Darker(color, 0.15f), {0.8f, 1}),
            {side * 0.1f, 0.2f, -0.42f}, {48, 0, side * 24});
    return band;
}

Mesh Headphones(Color color) {
    Mesh phones = Block({0.62f, 0.06f, 0.1f}, 0.025f, color).Move({0, 0.52f, -0.02f});
    for (const float side : {-1.0f, 1.0f}) {
        phones.Add(Block({0.06f, 0.26f, 0.1f}, 0.025f, color), {side * 0.29f, 0.4f, -0.02f});
        phones.Add(shapes::Cylinder(0.12f, 0.09f, 12, 0.02f).Paint(color), {side * 0.29f, 0.24f, -0.02f},
                   {0, 0, 90});
    }
    return phones;
}

// A crest from brow to neck.
Mesh Crest(Color color) {
    Mesh crest = Block({0.09f, 0.1f, 0.5f}, 0.03f, color, {0.5f, 0.8f}).Move({0, 0.53f, -0.02f});
    return crest.Add(Block({0.09f, 0.34f, 0.08f}, 0.03f, color, {1, 1}, {0.6f, 0.6f}), {0, 0.35f, -0.27f});
}

Mesh ThreeLenses() {
    const Color green = Color::Hex(0x7cff5a);
    Mesh goggles = Block({0.5f, 0.07f, 0.48f}, 0.03f, kInk).Move({0, 0.31f, -0.005f});
    for (const Vec3 place : {Vec3(-0.12f, 0.31f, 0.22f), Vec3(0.12f, 0.31f, 0.22f), Vec3(0, 0.46f, 0.17f)}) {
        const Vec3 tilt{place.x == 0 ? 48.0f : 70.0f, 0, 0};
        goggles.Add(shapes::Cylinder(0.115f, 0.14f, 14).Paint(kInk), place, tilt);
        goggles.Add(shapes::Cylinder(0.085f, 0.16f, 14).Paint(green), place, tilt);
    }
    // Their light shows behind him too.
    return goggles.Add(Block({0.2f, 0.16f, 0.08f}, 0.03f, green), {0, 0.33f, -0.24f});
}

Mesh HelmetStar() {
    Mesh badge = Star(0.42f, 0.04f, kWhite).Move({0, 0.55f, -0.01f});
    badge.Add(shapes::Cylinder(0.012f, 0.34f, 6).Paint(kInk), {-0.22f, 0.6f, -0.14f}, {0, 0, 8});
    return badge.Add(Ball(0.07f, Color::Hex(0xff5a3c)), {-0.245f, 0.78f, -0.14f});
}

// One half of his face, and of his hair, is another's.
Mesh HalfMask() {
    Mesh mask = Block({0.24f, 0.5f, 0.47f}, 0.07f, kWhite).Move({0.125f, 0.255f, 0});
    mask.Add(Block({0.1f, 0.05f, 0.04f}, 0.015f, kInk), {0.1f, 0.23f, 0.225f}, {0, 0, 14});
    return mask.Add(Block({0.1f, 0.03f, 0.03f}, 0.01f, Color::Hex(0xc22b3e)), {0.09f, 0.1f, 0.228f},
                    {0, 0, 20});
}

Mesh Flames() {
    const Color colors[] = {Color::Hex(0xff6a1a), Color::Hex(0xff9a1f), Color::Hex(0xffd23f)};
    Mesh fire = Block({0.46f, 0.16f, 0.45f}, 0.07f, colors[0]).Move({0, 0.4f, -0.01f});
    for (int i = 0; i < 7; ++i) {
        const Vec3 out = i == 6 ? kZero : Yaw(60 * static_cast<float>(i) + 20) * Vec3(0, 0, 0.14f);
        const float height = i == 6 ? 0.5f : i % 2 ? 0.36f : 0.28f;
        fire.Add(shapes::Cone(0.115f, 0, height, 7).Paint(colors[i % 3]),
                 {out.x, 0.42f + height / 2, out.z - 0.05f}, {-18 + out.z * 90, 0, -out.x * 110});
    }
    return fire;
}

Mesh Pompom() { return Ball(0.26f, kWhite).Move({0, 0.6f, -0.02f}); }

// His head is a carton full of them.
Mesh Fries() {
    const Color red = Color::Hex(0xe8334a), yellow = Color::Hex(0xffd23f);
    Mesh carton = Block({0.5f, 0.2f, 0.46f}, 0.02f, red, {1.08f, 1.08f}, {0.96f, 0.96f}).Move({0, 0.4f, 0});
    carton.Add(Block({0.5f, 0.06f, 0.47f}, 0.015f, kWhite), {0, 0.33f, 0});
    for (int x = 0; x < 4; ++x)
        for (int z = 0; z < 3; ++z) {
            const float height = 0.3f + 0.07f * static_cast<float>((x * 5 + z * 3) % 4);
            carton.Add(
                Block({0.085f, height, 0.085f}, 0.012f, (x + z) % 2 ? yellow : parts::Darker(yellow, 0.1f)),
                {(static_cast<float>(x) - 1.5f) * 0.115f, 0.42f + height / 2,
                 (static_cast<float>(z) - 1) * 0.13f},
                {(static_cast<float>(z) - 1) * 8, 0, (1.5f - static_cast<float>(x)) * 7});
        }
    return carton;
}

Mesh GooHead() {
    const Color goo = Color::Hex(0x1f1b30), shine = Color::Hex(0x8f74dd), eye = Color::Hex(0xb98aff);
    Mesh head = Mesh().Add(Ball(1, goo), {0, 0.27f, 0}, kZero, {0.6f, 0.62f, 0.58f});
    head.Add(Ball(1, shine), {-0.1f, 0.53f, -0.06f}, {0, 0, 20}, {0.2f, 0.06f, 0.13f});
    head.Add(Ball(1, shine), {0.09f, 0.55f, 0.02f}, kZero, {0.08f, 0.04f, 0.07f});
    for (const float side : {-1.0f, 1.0f})
        head.Add(Ball(1, eye), {side * 0.12f, 0.36f, 0.235f}, {0, 0, side * 16}, {0.13f, 0.2f, 0.09f});
    for (int i = 0; i < 6; ++i) {  // it runs down on all sides
        const Vec3 out = Yaw(60 * static_cast<float>(i) + 30) * Vec3(0, 0, 0.24f);
        head.Add(parts::Limb(i % 2 ? 0.2f : 0.1f, 0.07f, 0.045f, goo, 8), {out.x, 0.12f, out.z});
    }
    return head;
}

Mesh OpenSkull() {
    const Color brain = Color::Hex(0xff8fa8), hair = Color::Hex(0x33422a);
    Mesh head = Mesh().Add(shapes::Torus(0.19f, 0.05f, 12, 6).Paint(hair), {0, 0.44f, -0.01f});
    for (const float side : {-1.0f, 1.0f})
        for (const float place : {-0.09f, 0.0f, 0.09f})
            head.Add(Ball(0.17f, place == 0 ? brain : parts::Darker(brain, 0.1f)),
                     {side * 0.07f, 0.47f, place - 0.01f});
    for (int i = 0; i < 5; ++i) {  // what is left of his hair
        const float angle = 90 + 45 * static_cast<float>(i);
        const Vec3 out = Yaw(angle) * kForward;
        head.Add(shapes::Cone(0.07f, 0, 0.22f, 5).Paint(hair), {out.x * 0.24f, 0.4f, out.z * 0.24f},
                 {70, angle, 0});
    }
    return head;
}

Mesh ChickHead() {
    const Color yellow = Color::Hex(0xffd21f), orange = Color::Hex(0xff8a1f);
    Mesh head = Mesh().Add(shapes::Cone(0.12f, 0, 0.2f, 6).Paint(orange), {0, 0.16f, 0.28f}, {90, 0, 0});
    for (const float lean : {-28.0f, 0.0f, 28.0f})
        head.Add(Block({0.08f, 0.26f, 0.08f}, 0.03f, lean == 0 ? orange : yellow, {0.6f, 0.6f}),
                 {-lean * 0.003f, 0.54f, -0.02f}, {-12, 0, lean});
    return head;
}

// --- on the back, where the player sees it all the time

Mesh CrossedSwords() {
    Mesh swords;
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 lean{0, 0, side * 38};
        swords.Add(Block({0.06f, 0.72f, 0.05f}, 0.015f, Color::Hex(0xe8305a)),
                   {0, 0.12f, -0.2f - side * 0.025f}, lean);
        const Vec3 up = FromEuler(lean) * kUp;
        swords.Add(Block({0.055f, 0.2f, 0.055f}, 0.015f, kWhite), Vec3(0, 0.12f, -0.2f) + up * 0.46f, lean);
        swords.Add(Block({0.16f, 0.035f, 0.09f}, 0.012f, Color::Hex(0xffd23f)),
                   Vec3(0, 0.12f, -0.2f) + up * 0.36f, lean);
    }
    return swords;
}

Mesh Cape(Color color, Color hem) {
    Mesh cape = Block({0.74f, 0.74f, 0.05f}, 0.02f, color, {0.62f, 1}, {1.15f, 1}).Move({0, -0.37f, 0});
    cape.Add(Block({0.86f, 0.09f, 0.065f}, 0.02f, hem), {0, -0.7f, 0});
    cape.Add(Block({0.5f, 0.1f, 0.12f}, 0.04f, hem), {0, 0, 0});
    Mesh worn;
    return worn.Add(cape, {0, 0.28f, -0.16f}, {24, 0, 0});
}

Mesh ScreenOnBack() {
    const Color green = Color::Hex(0x4dffb0), dark = Color::Hex(0x141a28);
    Mesh screen = Block({0.4f, 0.36f, 0.12f}, 0.03f, dark).Move({0, 0.12f, -0.2f});
    for (const float row : {0.22f, 0.14f, 0.06f})
        screen.Add(Block({row == 0.14f ? 0.18f : 0.28f, 0.04f, 0.02f}, 0.006f, green),
                   {row == 0.14f ? -0.05f : 0, row, -0.265f});
    return screen.Add(Block({0.4f, 0.02f, 0.14f}, 0.006f, green), {0, 0.31f, -0.2f});
}

Mesh Wings() {
    Mesh wings;
    for (const float side : {-1.0f, 1.0f})
        wings.Add(Block({0.1f, 0.3f, 0.22f}, 0.045f, Color::Hex(0xffd21f), {1, 1}, {0.5f, 0.6f}),
                  {side * 0.2f, 0.08f, -0.2f}, {20, 0, side * 40});
    return wings;
}

Mesh Bubbles() {
    Mesh goo;
    const Color purple = Color::Hex(0x8f74dd);
    for (const Vec3 at : {Vec3(-0.2f, 0.24f, -0.04f), Vec3(0.16f, 0.26f, 0.06f), Vec3(0.04f, 0.12f, -0.15f),
                          Vec3(-0.09f, 0.02f, 0.14f), Vec3(0.1f, 0.1f, 0.15f), Vec3(-0.11f, 0.06f, -0.14f)})
        goo.Add(Ball(0.08f + 0.1f * at.y, purple), at);
    return goo;
}

Mesh Flask() {
    Mesh tanks;
    for (const float side : {-1.0f, 1.0f})
        tanks.Add(shapes::Capsule(0.085f, 0.4f, 10, 3).Paint(Color::Hex(0xffd23f)),
                  {side * 0.1f, 0.12f, -0.2f});
    return tanks.Add(Block({0.34f, 0.06f, 0.14f}, 0.02f, Color::Hex(0x5a1c10)), {0, 0.12f, -0.2f});
}

}  // namespace

Mesh HeadExtras(HeroType hero) {
    switch (hero) {
        case HeroType::outfit_agirl:
            return LongHair();
        case HeroType::outfit_shadow:
            return KnottedBand(Color::Hex(0xe8305a));
        case HeroType::outfit_duskcape:
            return Crest(Color::Hex(0x6be3ff));
        case HeroType::outfit_hacker:
            return Headphones(Color::Hex(0x4dffb0));
        case HeroType::outfit_trigoggle:
            return ThreeLenses();
        case HeroType::outfit_trooper:
            return HelmetStar();
        case HeroType::outfit_imposter:
            return HalfMask();
        case HeroType::outfit_blaze:
            return Flames();
        case HeroType::outfit_snowy:
            return Pompom();
        case HeroType::outfit_crispy:
            return Fries();
        case HeroType::outfit_blackgoo:
            return GooHead();
        case HeroType::outfit_zombie:
            return OpenSkull();
        case HeroType::outfit_yellowpip:
            return ChickHead();
        default:
            return {};
    }
}

Mesh ChestExtras(HeroType hero) {
    switch (hero) {
        case HeroType::outfit_shadow:
            return CrossedSwords();
        case HeroType::outfit_duskcape:
            return Cape(Color::Hex(0x2f55b8), Color::Hex(0x6be3ff));
        case HeroType::outfit_blaze:
            return Flask();
        case HeroType::outfit_hacker:
            return ScreenOnBack();
        case HeroType::outfit_blackgoo:
            return Bubbles();
        case HeroType::outfit_yellowpip:
            return Wings();
        default:
            return {};
    }
}

}  // namespace game
