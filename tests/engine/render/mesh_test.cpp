#include "engine/render/mesh.h"

#include <gtest/gtest.h>

#include "engine/render/mesh_shapes.h"

using namespace engine;

namespace {

// The volume inside; above 0 when all triangles are seen from outside.
float Volume(const Mesh& mesh) {
    float sum = 0;
    for (const auto& submesh : mesh.submeshes)
        for (size_t i = 0; i + 2 < submesh.size(); i += 3)
            sum += glm::dot(mesh.positions[submesh[i]],
                            glm::cross(mesh.positions[submesh[i + 1]], mesh.positions[submesh[i + 2]]));
    return sum / 6;
}

TEST(MeshShapes, AreClosedAndSeenFromOutside) {
    constexpr float kRound = kPi;
    const std::vector<Vec2> corner{{-1, -1}, {-1, 1}, {0, 1}, {0, 0}, {1, 0}, {1, -1}};  // an L, clockwise
    const struct {
        const char* name;
        Mesh mesh;
        float volume;
        float tolerance;  // fraction of the volume that corners and bevels take
    } cases[] = {
        {"box", shapes::Box({1, 2, 3}), 6, 0.001f},
        {"beveled box", shapes::BeveledBox({1, 2, 3}, 0.02f), 6, 0.01f},
        {"rounded box", shapes::RoundedBox({1, 2, 3}, 0.1f, 3), 6, 0.03f},
        {"cylinder", shapes::Cylinder(1, 2, 32, 0.05f), 2 * kRound, 0.02f},
        {"cone", shapes::Cone(1, 0, 3, 32), kRound, 0.02f},
        {"sphere", shapes::Sphere(1, 32, 20), 4 * kRound / 3, 0.02f},
        {"capsule", shapes::Capsule(0.5f, 2, 32, 8), kRound * 0.25f + kRound / 6, 0.02f},
        {"torus", shapes::Torus(1, 0.4f, 40, 20), 2 * kRound * kRound * 0.04f, 0.03f},
        {"extrusion", shapes::Extrude(corner, 2, 0.01f), 6, 0.02f},
    };
    for (const auto& shape : cases) {
        SCOPED_TRACE(shape.name);
        // The extrusion has no bottom, which adds nothing as it lies in the origin's plane.
        EXPECT_NEAR(Volume(shape.mesh), shape.volume, shape.volume * shape.tolerance);
        const std::vector<Vec3> normals = shape.mesh.NormalsOrComputed();
        for (const auto& submesh : shape.mesh.submeshes)
            for (size_t i = 0; i + 2 < submesh.size(); i += 3) {
                const Vec3 a = shape.mesh.positions[submesh[i]];
                const Vec3 face = glm::cross(shape.mesh.positions[submesh[i + 1]] - a,
                                             shape.mesh.positions[submesh[i + 2]] - a);
                ASSERT_GE(glm::dot(face, normals[submesh[i]]), -1e-6f) << "light comes from the wrong side";
            }
    }
    for (const Mesh& flat : {shapes::Disc(0.5f, 1), shapes::Plane({2, 2}, 3)})
        for (size_t i = 0; i < flat.submeshes[0].size(); i += 3) {
            const Vec3 a = flat.positions[flat.submeshes[0][i]];
            EXPECT_GT(glm::cross(flat.positions[flat.submeshes[0][i + 1]] - a,
                                 flat.positions[flat.submeshes[0][i + 2]] - a)
                          .y,
                      0);
        }
}

TEST(Mesh, AddsOthersTurnedStretchedAndMirrored) {
    Mesh mesh = shapes::Box({1, 1, 1}).Paint(Color::Hex(0xff0000));
    mesh.Add(shapes::Sphere(0.5f), {3, 0, 0}, {0, 90, 0}, {2, 2, 2});
    const float before = Volume(mesh);
    mesh.Add(shapes::Box({1, 1, 1}), {0, 5, 0}, kZero, {-1, 1, 1});
    EXPECT_NEAR(Volume(mesh) - before, 1, 1e-4f) << "a mirrored part must not turn inside out";
    EXPECT_EQ(mesh.colors.size(), mesh.positions.size());
    EXPECT_EQ(mesh.colors.back(), kWhite);
    EXPECT_EQ(mesh.uvs.size(), mesh.positions.size());
    EXPECT_NEAR(mesh.LocalBounds().max.x, 4, 1e-3f);
    EXPECT_NEAR(mesh.LocalBounds().max.y, 5.5f, 1e-3f);
}

}  // namespace
