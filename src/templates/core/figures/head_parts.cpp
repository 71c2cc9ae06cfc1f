#include "engine/render/mesh_shapes.h"
#include "templates/core/figures/figure_parts.h"
#include "templates/core/figures/part_shapes.h"

// The head is large and blocky: from above it is most of what is seen of a person.
namespace game::parts {
namespace {

constexpr Color kInk = Color::Hex(0x1d1a22);
constexpr Vec3 kSkull{0.43f, 0.42f, 0.41f};  // size
constexpr float kMiddle = 0.24f;             // height of the skull's middle over its joint
constexpr float kFront = kSkull.z / 2;

Mesh Ball(Vec3 size, Color color) {
    return Mesh().Add(shapes::Sphere(0.5f, 10, 7).Paint(color), kZero, kZero, size);
}

void AddFace(Mesh& head, const FigureStyle& style) {
    const Color brow = style.hair == Hair::None ? Darker(style.skin, 0.5f) : Darker(style.hairColor, 0.15f);
    for (const float side : {-1.0f, 1.0f}) {
        head.Add(Ball({0.062f, 0.095f, 0.03f}, kInk), {side * 0.09f, 0.22f, kFront - 0.002f});
        head.Add(Ball({0.022f, 0.028f, 0.02f}, kWhite), {side * 0.09f + 0.012f, 0.245f, kFront + 0.01f});
        head.Add(Block({0.1f, 0.026f, 0.04f}, 0.01f, brow), {side * 0.095f, 0.305f, kFront},
                 {0, 0, side * (style.stern ? 14.0f : -6.0f)});
        head.Add(Ball({0.05f, 0.1f, 0.08f}, Darker(style.skin, 0.08f)),
                 {side * (kSkull.x / 2 + 0.008f), 0.21f, -0.01f});
    }
    head.Add(Block({0.05f, 0.05f, 0.05f}, 0.018f, Darker(style.skin, 0.1f)), {0, 0.165f, kFront + 0.012f});

    switch (style.face) {
        case Face::Plain:
            break;
        case Face::EyeMask:
            head.Add(Block({0.45f, 0.13f, 0.43f}, 0.05f, kInk), {0, 0.225f, 0.004f});
            for (const float side : {-1.0f, 1.0f})
                head.Add(Ball({0.075f, 0.075f, 0.03f}, kWhite), {side * 0.09f, 0.225f, kFront + 0.012f});
            break;
        case Face::Sunglasses:
            for (const float side : {-1.0f, 1.0f}) {
                head.Add(Block({0.15f, 0.095f, 0.03f}, 0.014f, kInk),
                         {side * 0.09f, 0.225f, kFront + 0.018f});
                head.Add(Block({0.02f, 0.025f, 0.22f}, 0.008f, kInk),
                         {side * (kSkull.x / 2 + 0.01f), 0.24f, 0.1f});
            }
            head.Add(Block({0.06f, 0.02f, 0.02f}, 0.006f, kInk), {0, 0.245f, kFront + 0.02f});
            break;
        case Face::Glasses:
            for (const float side : {-1.0f, 1.0f})
                head.Add(shapes::Torus(0.062f, 0.014f, 12, 5).Paint(style.accent),
                         {side * 0.09f, 0.22f, kFront + 0.02f}, {90, 0, 0});
            head.Add(Block({0.05f, 0.016f, 0.016f}, 0.005f, style.accent), {0, 0.23f, kFront + 0.022f});
            break;
        case Face::Beard:
            head.Add(Block({0.44f, 0.19f, 0.34f}, 0.06f, style.hairColor, {1, 1}, {0.8f, 0.9f}),
                     {0, 0.085f, 0.05f});
            break;
        case Face::Moustache:
            for (const float side : {-1.0f, 1.0f})
                head.Add(Block({0.11f, 0.045f, 0.05f}, 0.02f, style.hairColor),
                         {side * 0.05f, 0.12f, kFront + 0.01f}, {0, 0, side * -14});
            break;
        case Face::Visor:
            head.Add(Block({0.4f, 0.14f, 0.1f}, 0.04f, style.accent), {0, 0.225f, kFront - 0.01f});
            break;
        case Face::Gaiter:
            head.Add(Block({0.455f, 0.2f, 0.435f}, 0.06f, style.accent, {1, 1}, {0.85f, 0.85f}),
                     {0, 0.085f, 0});
            break;
    }
}

// Adds the hair at the back and the sides, down to the neck. It is seen under headgear, too.
void AddBackHair(Mesh& head, const FigureStyle& style, float length) {
    head.Add(Block({0.46f, length, 0.3f}, 0.06f, style.hairColor, {1, 1}, {0.92f, 0.9f}),
             {0, 0.42f - length / 2, -0.085f});
}

void AddHair(Mesh& head, const FigureStyle& style) {
    const Color color = style.hairColor;
    if (style.hair == Hair::None) return;
    if (style.hair == Hair::Mohawk) {
        for (int i = 0; i < 5; ++i) {
            const float angle = -35 + 32 * static_cast<float>(i);
            const Vec3 out = FromEuler({-angle, 0, 0}) * kUp;
            head.Add(Block({0.09f, 0.2f, 0.15f}, 0.03f, i % 2 ? color : Lighter(color, 0.12f), {0.6f, 0.7f}),
                     Vec3(0, kMiddle, 0) + out * 0.24f, {-angle, 0, 0});
        }
        return;
    }
    const bool longHair = style.hair == Hair::Bob;
    AddBackHair(head, style, longHair ? 0.42f : 0.27f);
    head.Add(Block({0.465f, 0.15f, 0.44f}, 0.065f, color, {0.9f, 0.9f}), {0, 0.405f, -0.005f});
    switch (style.hair) {
        case Hair::Short:
            head.Add(Block({0.4f, 0.07f, 0.1f}, 0.03f, Lighter(color, 0.08f)), {0, 0.385f, kFront},
                     {12, 0, 0});
            break;
        case Hair::Swept:  // locks swept up and to one side, as by the wind
            for (const auto& [place, angles, size] :
                 {std::tuple(Vec3(0.02f, 0.5f, 0.14f), Vec3(-28, 0, -16), 1.0f),
                  std::tuple(Vec3(0.12f, 0.47f, 0.07f), Vec3(-6, 0, -40), 0.9f),
                  std::tuple(Vec3(-0.09f, 0.5f, 0.06f), Vec3(-14, 0, 14), 0.85f),
                  std::tuple(Vec3(0.03f, 0.49f, -0.06f), Vec3(18, 0, -10), 0.8f)})
                head.Add(Block({0.2f, 0.22f, 0.17f}, 0.05f, Lighter(color, 0.1f), {0.3f, 0.35f}), place,
                         angles, Vec3(size));
            head.Add(Block({0.3f, 0.09f, 0.09f}, 0.03f, Lighter(color, 0.1f)), {0.05f, 0.39f, kFront},
                     {10, 0, -10});
            break;
        case Hair::Bob:
            for (const float side : {-1.0f, 1.0f})
                head.Add(Block({0.07f, 0.36f, 0.24f}, 0.03f, color), {side * 0.22f, 0.21f, 0.03f});
            head.Add(Block({0.42f, 0.08f, 0.08f}, 0.03f, Lighter(color, 0.08f)),
                     {0, 0.375f, kFront + 0.005f});
            break;
        case Hair::Bun:
            head.Add(Ball({0.2f, 0.19f, 0.2f}, Lighter(color, 0.08f)), {0, 0.53f, -0.08f});
            break;
        case Hair::Ponytail:
            head.Add(Ball({0.1f, 0.1f, 0.1f}, style.accent), {0, 0.42f, -0.26f});
            head.Add(Limb(0.24f, 0.075f, 0.035f, Lighter(color, 0.08f), 8), {0, 0.41f, -0.31f}, {22, 0, 0});
            break;
        case Hair::Curls:
            for (int i = 0; i < 9; ++i) {
                const float angle = 40 * static_cast<float>(i);
                const Vec3 out = Yaw(angle) * kForward;
                head.Add(Ball(Vec3(0.2f), i % 2 ? color : Lighter(color, 0.07f)),
                         {out.x * 0.18f, 0.4f, out.z * 0.17f - 0.02f});
            }
            head.Add(Ball({0.34f, 0.24f, 0.34f}, color), {0, 0.47f, -0.02f});
            break;
        default:
            break;
    }
}

void AddHeadgear(Mesh& head, const FigureStyle& style) {
    const Color color = style.headgearColor;
    switch (style.headgear) {
        case Headgear::None:
            break;
        case Headgear::Beanie:
            head.Add(Block({0.48f, 0.2f, 0.46f}, 0.08f, color, {0.78f, 0.78f}), {0, 0.43f, -0.005f});
            head.Add(Block({0.495f, 0.085f, 0.475f}, 0.035f, style.accent), {0, 0.345f, -0.005f});
            break;
        case Headgear::Cap:
            head.Add(Block({0.475f, 0.18f, 0.455f}, 0.08f, color, {0.82f, 0.82f}), {0, 0.41f, -0.005f});
            head.Add(Block({0.36f, 0.035f, 0.2f}, 0.015f, Darker(color, 0.2f), {1, 1}),
                     {0, 0.345f, kFront + 0.09f}, {8, 0, 0});
            head.Add(Ball(Vec3(0.05f), style.accent), {0, 0.505f, 0});
            break;
        case Headgear::PeakedCap:  // wide at the top, a shining peak and badge
            head.Add(shapes::Cylinder(0.235f, 0.1f, 14).Paint(Darker(color, 0.25f)), {0, 0.37f, 0});
            head.Add(shapes::Cone(0.235f, 0.31f, 0.08f, 14).Paint(color), {0, 0.455f, 0.005f}, {5, 0, 0});
            head.Add(shapes::Cone(0.31f, 0.27f, 0.035f, 14).Paint(Lighter(color, 0.08f)), {0, 0.512f, 0.01f},
                     {5, 0, 0});
            head.Add(Block({0.34f, 0.03f, 0.16f}, 0.012f, kInk), {0, 0.335f, kFront + 0.06f}, {16, 0, 0});
            head.Add(Block({0.08f, 0.08f, 0.03f}, 0.012f, style.accent), {0, 0.42f, kFront + 0.06f},
                     {-14, 0, 0});
            break;
        case Headgear::Helmet:
            head.Add(Block({0.52f, 0.3f, 0.51f}, 0.12f, color, {0.86f, 0.86f}), {0, 0.39f, -0.01f});
            head.Add(Block({0.54f, 0.06f, 0.53f}, 0.025f, Darker(color, 0.25f)), {0, 0.29f, -0.01f});
            head.Add(Block({0.1f, 0.04f, 0.5f}, 0.015f, style.accent, {0.9f, 0.9f}), {0, 0.54f, -0.01f});
            for (const float side : {-1.0f, 1.0f})
                head.Add(Block({0.05f, 0.2f, 0.12f}, 0.02f, Darker(color, 0.25f)), {side * 0.235f, 0.2f, 0});
            break;
        case Headgear::Hood:
            head.Add(Block({0.5f, 0.42f, 0.36f}, 0.12f, color, {0.82f, 0.9f}, {0.95f, 1}),
                     {0, 0.27f, -0.08f});
            head.Add(Block({0.5f, 0.14f, 0.5f}, 0.06f, color, {0.7f, 0.8f}), {0, 0.435f, -0.01f});
            for (const float side : {-1.0f, 1.0f})
                head.Add(Block({0.06f, 0.4f, 0.3f}, 0.025f, Darker(color, 0.1f)),
                         {side * 0.225f, 0.22f, 0.05f});
            break;
        case Headgear::Headband:
            head.Add(Block({0.475f, 0.075f, 0.455f}, 0.03f, style.accent), {0, 0.335f, 0});
            for (const float side : {-1.0f, 1.0f})  // the loose ends of the knot
                head.Add(Block({0.07f, 0.26f, 0.02f}, 0.008f, style.accent), {side * 0.06f, 0.23f, -0.27f},
                         {24, 0, side * 16});
            break;
        case Headgear::HardHat:
            head.Add(Block({0.49f, 0.2f, 0.49f}, 0.095f, color, {0.8f, 0.8f}), {0, 0.42f, 0});
            head.Add(shapes::Cylinder(0.3f, 0.03f, 14).Paint(color), {0, 0.345f, 0.03f});
            head.Add(Block({0.09f, 0.05f, 0.42f}, 0.02f, Lighter(color, 0.25f)), {0, 0.515f, 0});
            break;
        case Headgear::WideHat:
            head.Add(shapes::Cone(0.25f, 0.2f, 0.2f, 14, 0.03f).Paint(color), {0, 0.46f, 0});
            head.Add(shapes::Cylinder(0.255f, 0.05f, 14).Paint(style.accent), {0, 0.39f, 0});
            head.Add(shapes::Cylinder(0.4f, 0.03f, 16).Paint(Darker(color, 0.08f)), {0, 0.355f, 0});
            break;
    }
}

}  // namespace

Mesh Head(const FigureStyle& style, const BodyMeasures& m) {
    Mesh head = Block(kSkull, 0.12f, style.skin, {0.98f, 0.98f}, {0.86f, 0.9f});
    head.Move({0, kMiddle, 0});
    head.Add(Limb(0.08f, 0.085f, 0.085f, Darker(style.skin, 0.12f)), {0, 0.06f, -0.01f});  // neck
    AddFace(head, style);
    const bool covered = style.headgear != Headgear::None && style.headgear != Headgear::Headband;
    if (!covered) {
        AddHair(head, style);
    } else if (style.hair != Hair::None && style.hair != Hair::Mohawk && style.headgear != Headgear::Hood) {
        AddBackHair(head, style, style.hair == Hair::Bob ? 0.42f : 0.25f);
    }
    AddHeadgear(head, style);
    constexpr float kDrawnSize = 0.49f;  // from the joint to the top of the hair, as modelled above
    return head.Move(glm::scale(Mat4(1), Vec3(m.headSize / kDrawnSize)));
}

}  // namespace game::parts
