#include "engine/render/mesh_shapes.h"

#include <algorithm>

namespace engine::shapes {
namespace {

Vec2 OnCircle(int step, int steps) {
    const float angle = 2 * kPi * static_cast<float>(step) / static_cast<float>(steps);
    return {-std::sin(angle), std::cos(angle)};  // from +Z towards -X: to the right, seen from outside
}

void AddTriangleIndices(Mesh& mesh, uint32_t a, uint32_t b, uint32_t c) {
    mesh.submeshes[0].insert(mesh.submeshes[0].end(), {a, b, c});
}

// Adds the triangles of a grid. Its vertices were added row by row, each row to the left of the one before
// when seen along it.
void JoinRows(Mesh& mesh, uint32_t first, int rows, int columns) {
    for (int row = 0; row + 1 < rows; ++row)
        for (int column = 0; column + 1 < columns; ++column) {
            const uint32_t a = first + row * columns + column, b = a + columns;
            AddTriangleIndices(mesh, a, b, b + 1);
            AddTriangleIndices(mesh, a, b + 1, a + 1);
        }
}

}  // namespace

// Each side keeps its own normal up to the slanted edges, which blend from one to the other: that looks round
// and takes few triangles.
Mesh BeveledBox(Vec3 size, float bevel) {
    bevel = std::min(bevel, std::min({size.x, size.y, size.z}) * 0.5f);
    if (bevel <= 0) return Box(size);
    Mesh mesh;
    const Vec3 half = size * 0.5f;
    for (int axis = 0; axis < 3; ++axis)
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 sides(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
            Vec3 place = sides * (half - bevel), normal(0);
            place[axis] = sides[axis] * half[axis];
            normal[axis] = sides[axis];
            mesh.positions.push_back(place);
            mesh.normals.push_back(normal);
            mesh.uvs.push_back({place[(axis + 1) % 3] / size[(axis + 1) % 3] + 0.5f,
                                0.5f - place[(axis + 2) % 3] / size[(axis + 2) % 3]});
        }
    const auto vertex = [](int axis, int corner) { return static_cast<uint32_t>(axis * 8 + corner); };
    const auto add = [&](uint32_t a, uint32_t b, uint32_t c) {
        const Vec3 at = mesh.positions[a];
        const bool outwards = glm::dot(glm::cross(mesh.positions[b] - at, mesh.positions[c] - at),
                                       mesh.normals[a] + mesh.normals[b]) > 0;
        AddTriangleIndices(mesh, a, outwards ? b : c, outwards ? c : b);
    };
    for (int axis = 0; axis < 3; ++axis) {
        const int own = 1 << axis, next = 1 << (axis + 1) % 3, last = 1 << (axis + 2) % 3;
        for (const int side : {0, own}) {  // the flat sides
            add(vertex(axis, side), vertex(axis, side | next), vertex(axis, side | next | last));
            add(vertex(axis, side), vertex(axis, side | next | last), vertex(axis, side | last));
        }
        for (const int edge : {0, next, last, next | last}) {  // the edges along this axis
            const int one = (axis + 1) % 3, other = (axis + 2) % 3;
            add(vertex(one, edge), vertex(one, edge | own), vertex(other, edge | own));
            add(vertex(one, edge), vertex(other, edge | own), vertex(other, edge));
        }
    }
    for (int corner = 0; corner < 8; ++corner) add(vertex(0, corner), vertex(1, corner), vertex(2, corner));
    return mesh;
}

Mesh Box(Vec3 size) {
    Mesh mesh;
    const Vec3 half = size * 0.5f;
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.0f, 1.0f}) {
            Vec3 normal{0}, across{0}, along{0};
            normal[axis] = side;
            across[(axis + 1) % 3] = 1;
            along[(axis + 2) % 3] = side;
            const auto corner = [&](float a, float b) { return (normal + across * a + along * b) * half; };
            mesh.AddQuad(corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1));
            mesh.normals.insert(mesh.normals.end(), 4, normal);
            mesh.uvs.insert(mesh.uvs.end(), {{0, 1}, {1, 1}, {1, 0}, {0, 0}});
        }
    return mesh;
}

Mesh RoundedBox(Vec3 size, float radius, int steps) {
    radius = std::min(radius, std::min({size.x, size.y, size.z}) * 0.5f);
    if (radius <= 0 || steps < 1) return Box(size);
    // Each side is a grid that reaches halfway round the edges, pressed onto the rounded shape.
    Mesh mesh;
    const Vec3 inner = size * 0.5f - radius;
    steps = (steps + 1) / 2;
    const int columns = 2 * (steps + 1);
    const auto place = [&](int step, float innerHalf) {
        const bool far = step > steps;
        const int turned = far ? step - steps - 1 : steps - step;  // around the edge, from the flat part on
        const float tangent = std::tan(kPi / 4 * static_cast<float>(turned) / static_cast<float>(steps));
        return std::pair(far ? innerHalf : -innerHalf, far ? tangent : -tangent);
    };
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.0f, 1.0f}) {
            const int across = (axis + 1) % 3, along = (axis + 2) % 3;
            const auto first = static_cast<uint32_t>(mesh.positions.size());
            for (int row = 0; row < columns; ++row)
                for (int column = 0; column < columns; ++column) {
                    const auto [a, leanA] = place(column, inner[across]);
                    const auto [b, leanB] = place(row, inner[along]);
                    Vec3 middle{0}, out{0};
                    middle[axis] = inner[axis] * side, middle[across] = a, middle[along] = b;
                    out[axis] = side, out[across] = leanA, out[along] = leanB;
                    out = Normalized(out);
                    mesh.positions.push_back(middle + out * radius);
                    mesh.normals.push_back(out);
                    mesh.uvs.push_back(Vec2(column, row) / static_cast<float>(columns - 1));
                }
            for (int row = 0; row + 1 < columns; ++row)
                for (int column = 0; column + 1 < columns; ++column) {
                    const uint32_t a = first + row * columns + column, b = a + 1, c = b + columns,
                                   d = a + columns;
                    if (side > 0) {
                        AddTriangleIndices(mesh, a, b, c), AddTriangleIndices(mesh, a, c, d);
                    } else {
                        AddTriangleIndices(mesh, a, c, b), AddTriangleIndices(mesh, a, d, c);
                    }
                }
        }
    return mesh;
}

Mesh Lathe(std::span<const Vec2> outline, int sides, float sharpAngle) {
    Mesh mesh;
    if (outline.size() < 2 || sides < 3) return mesh;
    const float sharpest = std::cos(Radians(sharpAngle));
    // Outward normals of the outline's pieces, in its own plane.
    std::vector<Vec2> normals;
    for (size_t i = 0; i + 1 < outline.size(); ++i) {
        const Vec2 way = outline[i + 1] - outline[i];
        normals.push_back(Normalized(Vec2(way.y, -way.x)));
    }
    const float height = std::max(outline.back().y - outline.front().y, 1e-5f);
    for (size_t piece = 0; piece < normals.size(); ++piece) {
        const auto first = static_cast<uint32_t>(mesh.positions.size());
        for (const size_t end : {piece, piece + 1}) {
            Vec2 normal = normals[piece];
            const size_t neighbour = end == piece ? piece - 1 : piece + 1;
            if (neighbour < normals.size() && glm::dot(normals[neighbour], normal) > sharpest)
                normal = Normalized(normal + normals[neighbour]);
            // On the axis all corners are one point, which needs one normal.
            if (outline[end].x <= 0 && std::abs(normal.y) > sharpest) normal = {0, normal.y > 0 ? 1 : -1};
            for (int side = 0; side <= sides; ++side) {
                const Vec2 around = OnCircle(side, sides);
                const Vec2 point = outline[end];
                mesh.positions.push_back({around.x * point.x, point.y, around.y * point.x});
                mesh.normals.push_back({around.x * normal.x, normal.y, around.y * normal.x});
                mesh.uvs.push_back({static_cast<float>(side) / static_cast<float>(sides),
                                    1 - (point.y - outline.front().y) / height});
            }
        }
        JoinRows(mesh, first, 2, sides + 1);
    }
    // Drops triangles that shrank to nothing at the axis.
    std::vector<uint32_t> kept;
    std::vector<uint32_t>& all = mesh.submeshes[0];
    for (size_t i = 0; i < all.size(); i += 3) {
        const Vec3 a = mesh.positions[all[i]], b = mesh.positions[all[i + 1]], c = mesh.positions[all[i + 2]];
        if (glm::length(glm::cross(b - a, c - a)) > 1e-9f) kept.insert(kept.end(), &all[i], &all[i] + 3);
    }
    all = std::move(kept);
    return mesh;
}

Mesh Cone(float bottomRadius, float topRadius, float height, int sides, float bevel) {
    const float half = height * 0.5f;
    bevel = std::clamp(bevel, 0.0f, std::min(half, std::max(bottomRadius, topRadius)));
    std::vector<Vec2> outline{{0, -half}};
    const auto edge = [&](float radius, float y, float inwards) {
        if (radius <= 0) return outline.push_back({0, y});
        const float cut = std::min(bevel, radius);
        if (cut <= 0) return outline.push_back({radius, y});
        const Vec2 flat(radius - cut, y), steep(radius, y + inwards * cut);
        outline.push_back(inwards > 0 ? flat : steep);
        outline.push_back(inwards > 0 ? steep : flat);
    };
    edge(bottomRadius, -half, 1);
    edge(topRadius, half, -1);
    outline.push_back({0, half});
    outline.erase(std::unique(outline.begin(), outline.end()), outline.end());
    return Lathe(outline, sides, 30);
}

Mesh Cylinder(float radius, float height, int sides, float bevel) {
    return Cone(radius, radius, height, sides, bevel);
}

Mesh Sphere(float radius, int sides, int rings) { return Capsule(radius, 2 * radius, sides, rings / 2); }

Mesh Capsule(float radius, float height, int sides, int capRings) {
    const float middle = std::max(height * 0.5f - radius, 0.0f);
    std::vector<Vec2> outline;
    for (const float side : {-1.0f, 1.0f})
        for (int ring = 0; ring <= capRings; ++ring) {
            const int fromPole = side < 0 ? ring : capRings - ring;
            const float angle = kPi / 2 * static_cast<float>(fromPole) / static_cast<float>(capRings);
            const Vec2 point(std::sin(angle) * radius, side * (middle + std::cos(angle) * radius));
            if (outline.empty() || glm::distance(outline.back(), point) > 1e-5f) outline.push_back(point);
        }
    return Lathe(outline, sides, 89);
}

Mesh Disc(float innerRadius, float outerRadius, int sides) {
    Mesh mesh;
    for (const float radius : {outerRadius, innerRadius})
        for (int side = 0; side <= sides; ++side) {
            const Vec2 around = OnCircle(side, sides);
            mesh.positions.push_back({around.x * radius, 0, around.y * radius});
            mesh.normals.push_back(kUp);
            mesh.uvs.push_back({0.5f + around.x * 0.5f * radius / outerRadius,
                                0.5f - around.y * 0.5f * radius / outerRadius});
        }
    JoinRows(mesh, 0, 2, sides + 1);
    return mesh;
}

Mesh Torus(float radius, float thickness, int sides, int crossSides) {
    std::vector<Vec2> outline;
    for (int i = 0; i <= crossSides; ++i) {
        const float angle = 2 * kPi * static_cast<float>(i) / static_cast<float>(crossSides);
        outline.push_back({radius + std::sin(angle) * thickness * 0.5f, -std::cos(angle) * thickness * 0.5f});
    }
    return Lathe(outline, sides, 89);
}

Mesh Plane(Vec2 size, int cells) {
    Mesh mesh;
    cells = std::max(cells, 1);
    for (int row = 0; row <= cells; ++row)
        for (int column = 0; column <= cells; ++column) {
            const Vec2 part = Vec2(column, row) / static_cast<float>(cells);
            mesh.positions.push_back({(part.x - 0.5f) * size.x, 0, (part.y - 0.5f) * size.y});
            mesh.normals.push_back(kUp);
            mesh.uvs.emplace_back(part.x, 1 - part.y);
        }
    JoinRows(mesh, 0, cells + 1, cells + 1);
    return mesh;
}

Mesh Extrude(std::span<const Vec2> outline, float height, float bevel) {
    Mesh mesh;
    const auto count = static_cast<uint32_t>(outline.size());
    if (count < 3) return mesh;
    // The top edge, moved inwards by the bevel, along the bisectors of its corners.
    std::vector<Vec2> top(outline.begin(), outline.end());
    for (uint32_t i = 0; i < count && bevel > 0; ++i) {
        const Vec2 in = Normalized(outline[i] - outline[(i + count - 1) % count]);
        const Vec2 out = Normalized(outline[(i + 1) % count] - outline[i]);
        const Vec2 inwards = Vec2(in.y, -in.x) + Vec2(out.y, -out.x);
        top[i] += inwards * (bevel / std::max(glm::dot(inwards, inwards) * 0.5f, 0.2f));
    }
    const auto at = [](Vec2 point, float y) { return Vec3(point.x, y, point.y); };
    for (uint32_t i = 0; i < count; ++i) {
        const uint32_t next = (i + 1) % count;
        const float shoulder = height - std::max(bevel, 0.0f);
        mesh.AddQuad(at(outline[next], 0), at(outline[next], shoulder), at(outline[i], shoulder),
                     at(outline[i], 0));
        if (bevel > 0)
            mesh.AddQuad(at(outline[next], shoulder), at(top[next], height), at(top[i], height),
                         at(outline[i], shoulder));
    }
    // Fills the top by ear clipping: cuts one triangle after another off the outline until nothing is left.
    std::vector<uint32_t> left(count);
    for (uint32_t i = 0; i < count; ++i) left[i] = i;
    const auto turn = [&](Vec2 a, Vec2 b, Vec2 c) {
        return (c.x - a.x) * (b.y - a.y) - (b.x - a.x) * (c.y - a.y);
    };
    for (size_t tries = 0; left.size() > 2 && tries < 2 * left.size(); ++tries) {
        const size_t n = left.size();
        const Vec2 a = top[left[0]], b = top[left[1]], c = top[left[2]];
        bool ear = turn(a, b, c) > 0;
        for (size_t i = 3; i < n && ear; ++i) {
            const Vec2 p = top[left[i]];
            ear = !(turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0);
        }
        if (ear) {
            mesh.AddTriangle(at(a, height), at(b, height), at(c, height));
            left.erase(left.begin() + 1);
            tries = 0;
        } else {
            std::ranges::rotate(left, left.begin() + 1);
        }
    }
    mesh.normals = mesh.NormalsOrComputed();
    return mesh;
}

}  // namespace engine::shapes
