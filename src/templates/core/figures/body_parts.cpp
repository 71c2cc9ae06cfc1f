#include "engine/render/mesh_shapes.h"
#include "templates/core/figures/figure_parts.h"
#include "templates/core/figures/part_shapes.h"

namespace game::parts {
namespace {

bool IsBare(Color color) { return color.a == 0; }

// The thickness of a limb, as a factor. It varies less than that of the trunk.
float Thick(const FigureStyle& style) { return std::pow(style.girth, 0.75f); }

}  // namespace

Mesh Chest(const FigureStyle& style, const BodyMeasures& m) {
    const float wide = m.shoulderWidth * 0.86f, height = m.neck + 0.04f, deep = 0.25f * style.girth;
    const float middle = height / 2 - 0.03f, front = deep / 2;
    Mesh chest = Block({wide, height, deep}, 0.08f, style.top, {1, 0.92f}, {0.8f, 0.9f});
    chest.Move({0, middle, 0});

    const auto onFront = [&](Vec3 size, Vec3 position, Color color, Vec3 angles = kZero) {
        chest.Add(Block(size, std::min({size.x, size.y, size.z}) * 0.35f, color), position, angles);
    };
    switch (style.outfit) {
        case Outfit::Shirt:
            onFront({0.2f, 0.05f, 0.2f}, {0, height - 0.05f, 0}, style.accent);
            break;
        case Outfit::Jacket:  // open, over something light
            onFront({0.11f, height * 0.92f, 0.03f}, {0, middle, front - 0.005f}, style.accent);
            onFront({0.25f, 0.07f, 0.23f}, {0, height - 0.05f, -0.01f}, Darker(style.top, 0.2f));
            break;
        case Outfit::Vest:  // plates on chest and back, pouches below
            onFront({wide * 0.84f, height * 0.78f, deep + 0.07f}, {0, middle - 0.01f, 0},
                    Darker(style.top, 0.45f));
            for (const float side : {-1.0f, 1.0f}) {
                onFront({0.06f, 0.05f, deep + 0.06f}, {side * 0.11f, height - 0.045f, 0},
                        Darker(style.top, 0.6f));
                onFront({0.09f, 0.09f, 0.05f}, {side * 0.09f, 0.05f, front + 0.05f}, style.accent);
            }
            break;
        case Outfit::Coat:
            for (const float side : {-1.0f, 1.0f})
                onFront({0.07f, 0.2f, 0.03f}, {side * 0.05f, height - 0.13f, front},
                        Lighter(style.top, 0.15f), {0, 0, side * -20});
            onFront({0.28f, 0.1f, 0.25f}, {0, height - 0.03f, -0.015f}, Darker(style.top, 0.15f));
            break;
        case Outfit::Suit:
            onFront({0.13f, 0.2f, 0.03f}, {0, height - 0.13f, front - 0.004f}, kWhite);
            onFront({0.045f, 0.2f, 0.02f}, {0, height - 0.14f, front + 0.014f}, style.accent);
            onFront({0.2f, 0.05f, 0.19f}, {0, height - 0.04f, 0}, kWhite);
            break;
        case Outfit::Dress:
            onFront({0.22f, 0.05f, 0.2f}, {0, height - 0.06f, 0}, style.skin);
            break;
        case Outfit::Hoodie:  // the hood lies on the back
            chest.Add(Block({0.32f, 0.16f, 0.18f}, 0.06f, Lighter(style.top, 0.08f)),
                      {0, height - 0.045f, -0.1f}, {-20, 0, 0});
            onFront({0.2f, 0.09f, 0.05f}, {0, 0.02f, front}, Darker(style.top, 0.15f));
            break;
    }
    if (style.scarf) {
        chest.Add(shapes::Torus(0.13f, 0.062f, 12, 7).Paint(style.accent), {0, height - 0.005f, 0},
                  {8, 0, 0});
        onFront({0.1f, 0.25f, 0.04f}, {0.07f, height - 0.16f, -front - 0.03f}, Darker(style.accent, 0.08f),
                {-8, 0, 8});
    }
    if (style.shoulderPads)
        for (const float side : {-1.0f, 1.0f})
            chest.Add(Block({0.17f, 0.1f, 0.25f}, 0.045f, style.accent, {0.8f, 0.85f}),
                      {side * m.shoulderWidth / 2, m.shoulderHeight + 0.065f, 0}, {0, 0, side * -14});
    if (style.backpack) {
        chest.Add(Block({0.3f, 0.32f, 0.15f}, 0.05f, style.accent, {0.9f, 0.85f}),
                  {0, middle - 0.02f, -front - 0.075f});
        chest.Add(Block({0.2f, 0.12f, 0.06f}, 0.025f, Darker(style.accent, 0.2f)),
                  {0, middle - 0.09f, -front - 0.16f});
        for (const float side : {-1.0f, 1.0f})
            onFront({0.045f, height * 0.8f, deep + 0.03f}, {side * 0.11f, middle + 0.03f, 0},
                    Darker(style.accent, 0.2f));
    }
    return chest;
}

Mesh Belly(const FigureStyle& style, const BodyMeasures& m) {
    const bool plated = style.outfit == Outfit::Vest;
    Mesh belly = Block({0.3f * style.girth, m.chest + 0.12f, 0.215f * style.girth}, 0.06f,
                       plated ? Darker(style.top, 0.12f) : style.top);
    return belly.Move({0, m.chest / 2 - 0.01f, 0});
}

Mesh Hips(const FigureStyle& style, const BodyMeasures& m) {
    const float wide = (m.hipWidth + 0.14f) * Thick(style), deep = 0.235f * style.girth;
    Mesh hips = Block({wide, 0.2f, deep}, 0.06f, style.bottom);
    hips.Add(Block({wide + 0.012f, 0.05f, deep + 0.012f}, 0.015f, Darker(style.shoes, 0.1f)), {0, 0.075f, 0});
    hips.Add(Block({0.07f, 0.055f, 0.03f}, 0.01f, style.accent), {0, 0.075f, deep / 2 + 0.005f});
    if (style.outfit == Outfit::Coat || style.outfit == Outfit::Dress) {
        // The skirt is stiff, so it must leave the legs room to swing.
        const bool coat = style.outfit == Outfit::Coat;
        const float length = coat ? 0.3f : 0.26f;
        hips.Add(shapes::Cone(0.27f, 0.17f, length, 12).Paint(style.top), {0, 0.07f - length / 2, 0}, kZero,
                 {style.girth, 1, 0.92f * style.girth});
    }
    return hips;
}

Mesh UpperArm(const FigureStyle& style, const BodyMeasures& m) {
    const float radius = 0.074f * Thick(style);
    Mesh arm = Limb(m.upperArm, radius, radius * 0.86f,
                    style.outfit == Outfit::Vest ? Darker(style.top, 0.06f) : style.top);
    if (style.shortSleeves) {
        arm = Limb(m.upperArm, radius * 0.85f, radius * 0.78f, style.skin);
        arm.Add(Limb(m.upperArm * 0.5f, radius * 1.06f, radius, style.top));
    }
    return arm;
}

Mesh ForeArm(const FigureStyle& style, const BodyMeasures& m) {
    const float radius = 0.064f * Thick(style);
    if (style.shortSleeves) return Limb(m.lowerArm, radius * 0.9f, radius * 0.74f, style.skin);
    Mesh arm = Limb(m.lowerArm * 0.86f, radius, radius * 0.9f, style.top);
    arm.Add(shapes::Cylinder(radius * 1.06f, 0.045f, 10).Paint(Darker(style.top, 0.22f)),
            {0, -m.lowerArm * 0.88f, 0});
    return arm;
}

Mesh Hand(const FigureStyle& style, const BodyMeasures& m) {
    const Color color = IsBare(style.gloves) ? style.skin : style.gloves;
    Mesh hand = Block({0.125f, 0.165f, 0.155f}, 0.05f, color);  // a fist without fingers
    hand.Move({0, -m.hand, 0.005f});
    hand.Add(Block({0.055f, 0.06f, 0.1f}, 0.022f, Darker(color, 0.06f)), {0, -m.hand + 0.045f, 0.082f},
             {-30, 0, 0});
    return hand;
}

Mesh UpperLeg(const FigureStyle& style, const BodyMeasures& m) {
    const float radius = 0.092f * Thick(style);
    const bool bare = style.outfit == Outfit::Dress;
    return Limb(m.upperLeg, radius, radius * 0.84f, bare ? style.skin : style.bottom);
}

Mesh LowerLeg(const FigureStyle& style, const BodyMeasures& m) {
    const float radius = 0.078f * Thick(style);
    const bool bare = style.outfit == Outfit::Dress;
    Mesh leg = Limb(m.lowerLeg, radius, radius * 0.86f, bare ? style.skin : style.bottom);
    if (!bare)
        leg.Add(shapes::Cylinder(radius * 1.06f, 0.09f, 10).Paint(style.shoes), {0, -m.lowerLeg + 0.03f, 0});
    return leg;
}

Mesh Foot(const FigureStyle& style, const BodyMeasures& m) {
    Mesh foot = Block({0.145f, 0.115f, 0.26f}, 0.04f, style.shoes, {0.9f, 0.8f});
    return foot.Move({0, 0.057f - m.foot, 0.045f});
}

}  // namespace game::parts
