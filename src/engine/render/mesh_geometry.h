#pragma once
#include <span>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/drawing/gpu_geometry.h"

namespace engine {

class Mesh;

// A vertex as the world's shaders read it.
struct MeshVertex {
    Vec3 position;
    uint32_t normal;  // a signed byte for each axis
    Vec2 uv;
    uint32_t color;     // a byte for each channel
    int32_t place = 0;  // number of the mesh it belongs to, whose matrix moves it

    static uint32_t PackNormal(Vec3 normal);
    static uint32_t PackColor(Color color);
    static std::vector<VertexValue> Layout();
};

// One or several meshes on the graphics card. Each mesh is moved by a matrix of its own, which its vertices
// know by number, so that one call draws many meshes although each stands elsewhere.
class MeshGeometry {
public:
    struct Range {
        int first = 0, count = 0;  // indices
    };

    // Sends all meshes if one has changed since the last call; cheap when none did. They must be the same
    // meshes each time, as only their versions are compared.
    void Update(std::span<const Mesh* const> meshes);

    int MeshCount() const { return static_cast<int>(ranges_.size()); }
    int SubmeshCount() const { return static_cast<int>(all_.size()); }
    // Where the triangles of a submesh lie: of all meshes, or of one.
    Range Submesh(int submesh) const;
    Range Submesh(int submesh, int mesh) const { return ranges_[mesh][submesh]; }
    Range Everything() const { return {0, indexCount_}; }

    bool Empty() const { return geometry_.Empty(); }  // never sent, or lost with its OpenGL context
    GpuGeometry& Gpu() { return geometry_; }
    uint32_t Number() const { return number_; }  // unique, for sorting

private:
    static uint32_t NextNumber();
    GpuGeometry geometry_{MeshVertex::Layout(), sizeof(MeshVertex)};
    std::vector<uint32_t> versions_;
    std::vector<std::vector<Range>> ranges_;  // by mesh and submesh
    std::vector<Range> all_;                  // by submesh
    int indexCount_ = 0;
    uint32_t number_ = NextNumber();
};

}  // namespace engine
