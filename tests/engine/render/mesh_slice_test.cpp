#include "engine/render/drawing/mesh_slice.h"

#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "engine/render/mesh_shapes.h"

using namespace engine;

namespace {

float Volume(const Mesh& mesh) {
    float volume = 0;
    for (const auto& submesh : mesh.submeshes)
        for (size_t i = 0; i < submesh.size(); i += 3)
            volume += glm::dot(mesh.positions[submesh[i]],
                               glm::cross(mesh.positions[submesh[i + 1]], mesh.positions[submesh[i + 2]])) /
                      6;
    return volume;
}

// Every edge is shared by two triangles that run along it in opposite ways.
bool IsClosed(const Mesh& mesh) {
    using Point = std::tuple<float, float, float>;
    std::map<std::pair<Point, Point>, int> edges;
    for (const auto& submesh : mesh.submeshes) {
        for (size_t i = 0; i < submesh.size(); ++i) {
            const Vec3 a = mesh.positions[submesh[i]],
                       b = mesh.positions[submesh[i % 3 == 2 ? i - 2 : i + 1]];
            const Point from(a.x, a.y, a.z), to(b.x, b.y, b.z);
            ++edges[{from, to}];
            --edges[{to, from}];
        }
    }
    return std::ranges::all_of(edges, [](const auto& edge) { return edge.second == 0; });
}

// Round shapes do not close to the last bit.
Mesh Welded(Mesh mesh) {
    for (Vec3& position : mesh.positions) position = glm::round(position * 256.0f) / 256.0f;
    return mesh;
}

}  // namespace

TEST(MeshSliceTest, HalvesAreClosedAndMakeUpTheWhole) {
    const Vec2 corner[] = {{0, 0}, {0, 2}, {0.5f, 2}, {0.5f, 0.5f}, {2, 0.5f}, {2, 0}};
    const std::pair<const char*, Mesh> bodies[] = {{"box", shapes::Box({1, 2, 1})},
                                                   {"rounded", shapes::RoundedBox({1, 2, 1}, 0.2f)},
                                                   {"sphere", Welded(shapes::Sphere(1))},
                                                   {"corner", shapes::Extrude(corner, 1)}};
    Random::Seed(5);
    for (const auto& [name, body] : bodies) {
        const bool closed = IsClosed(body);  // what is extruded has no underside
        const float whole = Volume(body);
        for (int i = 0; i < 20; ++i) {
            const Vec3 normal(Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f), i == 0 ? 0 : 1);
            const auto [above, below] = Slice(body, body.LocalBounds().Center(), i == 1 ? kUp : normal);
            if (closed) ASSERT_TRUE(IsClosed(above) && IsClosed(below)) << name << i;
            EXPECT_GT(Volume(above), whole * 0.02f) << name << i;
            EXPECT_NEAR(Volume(above) + Volume(below), whole, std::abs(whole) * 1e-3f) << name << i;
        }
    }
}

TEST(MeshSliceTest, TheCutShowsTheInsideAndFacesOut) {
    Mesh box = shapes::Box(kOne);
    box.Paint(kWhite);
    const auto [above, below] = Slice(box, kZero, kUp, {1, 0, 0, 1}, 1);
    for (const auto& [half, out] : {std::pair(&above, -1.0f), std::pair(&below, 1.0f)}) {
        ASSERT_EQ(half->submeshes.size(), 2);
        ASSERT_EQ(half->submeshes[1].size(), 18);  // each side of the box was cut twice
        for (const uint32_t corner : half->submeshes[1]) {
            EXPECT_EQ(half->colors[corner], (Color{1, 0, 0, 1}));
            EXPECT_EQ(half->normals[corner].y, out);
            EXPECT_EQ(half->positions[corner].y, 0);
        }
    }
    EXPECT_EQ(Slice(box, {0, 5, 0}, kUp).above.TriangleCount(), 0);
}

TEST(MeshSliceTest, FindsItsWayAcrossTheSeamOfARoundShape) {
    const Mesh ball = shapes::Sphere(1);
    const auto [above, below] = Slice(ball, {0.1f, 0, 0}, {0.2f, 1, 0.1f});
    EXPECT_NEAR(Volume(above) + Volume(below), Volume(ball), 1e-3f);
    EXPECT_NEAR(Volume(above), Volume(below), 0.2f);
}

TEST(MeshSliceTest, ShatteredPiecesFillTheWhole) {
    const Mesh box = shapes::Box({2, 1, 0.1f});
    const std::vector<Mesh> pieces = Shatter(box, 12);
    EXPECT_EQ(pieces.size(), 12);
    float volume = 0;
    for (const Mesh& piece : pieces) {
        EXPECT_TRUE(IsClosed(piece));
        volume += Volume(piece);
    }
    EXPECT_NEAR(volume, 0.2f, 1e-4f);
}
