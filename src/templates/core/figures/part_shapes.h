#pragma once
#include "engine/render/mesh.h"

namespace game::parts {
using namespace engine;

// A rounded block that is wider or narrower at its top than at its bottom.
Mesh Block(Vec3 size, float radius, Color color, Vec2 topScale = Vec2(1), Vec2 bottomScale = Vec2(1));
// Hangs down from the origin, round at both ends, so that joints stay closed when they bend.
Mesh Limb(float length, float topRadius, float bottomRadius, Color color, int sides = 10);
Mesh Ball(float size, Color color);
Color Darker(Color color, float part);
Color Lighter(Color color, float part);

}  // namespace game::parts
