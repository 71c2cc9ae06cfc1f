#pragma once
#include <span>

#include "engine/render/mesh.h"

// Low-poly shapes, from which most of the world is built. Sizes are in metres; a shape's middle lies in the
// origin unless it says otherwise, and what is round stands along Y.
namespace engine::shapes {

Mesh Box(Vec3 size);
// `bevel`: how far the slanted edges reach into each side.
Mesh BeveledBox(Vec3 size, float bevel = 0.03f);
// With rounded edges and corners; `steps` facets for each quarter turn, an even number.
Mesh RoundedBox(Vec3 size, float radius, int steps = 4);
Mesh Cylinder(float radius, float height, int sides = 16, float bevel = 0);
// From one radius at the bottom to another at the top; either may be 0.
Mesh Cone(float bottomRadius, float topRadius, float height, int sides = 16, float bevel = 0);
Mesh Sphere(float radius, int sides = 16, int rings = 10);
// `height` counts both caps.
Mesh Capsule(float radius, float height, int sides = 14, int capRings = 4);
// A flat ring that lies on the ground plane, seen from above.
Mesh Disc(float innerRadius, float outerRadius, int sides = 32);
// A horizontal ring. `radius` reaches to the middle of its cross-section, a circle `thickness` wide.
Mesh Torus(float radius, float thickness, int sides = 20, int crossSides = 8);
// Lies on the ground plane, seen from above.
Mesh Plane(Vec2 size, int cells = 1);

// Turns an outline about Y. Its points are (distance from the axis, height), from the bottom upwards. Edges
// that turn by more than `sharpAngle` degrees stay sharp.
Mesh Lathe(std::span<const Vec2> outline, int sides = 16, float sharpAngle = 40);
// Gives a flat outline (x, z) a height; its points run clockwise seen from above. It stands on the ground.
Mesh Extrude(std::span<const Vec2> outline, float height, float bevel = 0);

}  // namespace engine::shapes
