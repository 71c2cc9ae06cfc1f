#include "templates/weapons/weapon_shapes.h"

#include "engine/render/mesh_shapes.h"
#include "templates/core/figures/part_shapes.h"

namespace game::shapes_of {
using parts::Block;

Mesh Sword(const BladeLook& look) {
    constexpr float kGrip = 0.24f, kThickness = 0.05f;
    constexpr int kPieces = 4;
    Mesh sword = Block({0.07f, kGrip, 0.08f}, 0.02f, look.grip);
    sword.Add(Block({0.11f, 0.05f, look.width * 1.7f}, 0.02f, look.guard), {0, kGrip / 2 + 0.02f, 0});
    // A bent blade is made of pieces, each turned a little more than the one before.
    const float piece = look.length / kPieces;
    Vec3 at{0, kGrip / 2 + 0.03f, 0};
    for (int i = 0; i < kPieces; ++i) {
        const float turn = look.bend * static_cast<float>(i) / kPieces;
        const Vec3 up = FromEuler({-turn, 0, 0}) * kUp;
        const bool last = i == kPieces - 1;
        const Vec3 middle = at + up * (piece / 2);
        sword.Add(Block({kThickness, piece * 1.12f, look.width}, 0.012f, look.blade, {1, last ? 0.25f : 1}),
                  middle, {-turn, 0, 0});
        if (!last)
            sword.Add(Block({kThickness * 1.25f, piece * 1.1f, look.width * 0.28f}, 0.008f, look.edge),
                      middle - FromEuler({-turn, 0, 0}) * kForward * (look.width * 0.38f), {-turn, 0, 0});
        at += up * piece;
    }
    return sword;
}

Mesh Rod(Color color, float radius, Vec3 from, Vec3 to) {
    const Vec3 way = to - from;
    const Quat turn = LookRotation(way) * FromEuler({90, 0, 0});
    Mesh rod = shapes::Capsule(radius, glm::length(way) + radius, 10, 3).Paint(color);
    return rod.Move(glm::translate(Mat4(1), (from + to) * 0.5f) * glm::mat4_cast(turn));
}

}  // namespace game::shapes_of
