#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class MeshGeometry;

// Triangles to draw. A triangle is seen from the side on which its corners run clockwise.
//
// Normals, texture coordinates and colours are optional: leave them empty, or give one for each position.
// After a change of the lists call Changed().
class Mesh {
public:
    Mesh();
    ~Mesh();
    Mesh(const Mesh& other);
    Mesh& operator=(const Mesh& other);

    std::vector<Vec3> positions;
    std::vector<Vec3> normals;  // computed from the triangles when empty
    std::vector<Vec2> uvs;
    // White when empty. In lit shaders the alpha says how far the material's colour dyes it: 1 clothes, 0
    // skin. In transparent unlit ones it is the opacity.
    std::vector<Color> colors;
    // Lists of indices, three a triangle; each list is drawn with the renderer's material of that number.
    std::vector<std::vector<uint32_t>> submeshes{1};

    void Changed();
    uint32_t Version() const { return version_; }
    const Bounds& LocalBounds() const;
    int TriangleCount() const;

    // --- building; calls that return this mesh can be chained
    void Clear();
    void AddTriangle(Vec3 a, Vec3 b, Vec3 c, int submesh = 0);
    void AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, int submesh = 0);  // corners clockwise
    // Adds another mesh, moved by the matrix; its submeshes keep their numbers.
    Mesh& Add(const Mesh& other, const Mat4& place = Mat4(1));
    Mesh& Add(const Mesh& other, Vec3 position, Vec3 eulerAngles = kZero, Vec3 scale = kOne);
    Mesh& Move(const Mat4& place);
    Mesh& Move(Vec3 by);
    Mesh& Rotate(Vec3 eulerAngles);
    Mesh& Paint(Color color);  // every vertex
    Mesh& Flat();              // every triangle gets corners and a normal of its own
    std::shared_ptr<Mesh> Share() const { return std::make_shared<Mesh>(*this); }

    std::vector<Vec3> NormalsOrComputed() const;
    // The mesh's data on the graphics card, up to date. Meshes that are equal when they are first drawn share
    // their data until they change, so that one call draws whole rows of lamps or posts.
    MeshGeometry& Geometry() const;

private:
    uint32_t version_ = 1;
    mutable uint32_t boundsVersion_ = 0;
    mutable Bounds bounds_;
    mutable uint32_t geometryVersion_ = 0;  // 0: never drawn
    mutable bool ownGeometry_ = false;
    mutable std::shared_ptr<MeshGeometry> geometry_;
};

}  // namespace engine
