#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/render/mesh_geometry.h"

namespace engine {

class Mesh;
class MeshRenderer;

// The meshes of many renderers in one place on the graphics card, so that one call draws all in view that
// share a shader and textures. A renderer whose mesh changed afterwards draws it by itself again.
class StaticBatch {
public:
    // Joins all meshes but very large ones.
    static void Join(std::span<MeshRenderer* const> renderers);

    bool Holds(const Mesh& mesh, int part) const;
    MeshGeometry& Geometry() { return geometry_; }

private:
    struct Source {
        const Mesh* mesh;
        uint32_t version;
    };
    std::vector<Source> sources_;  // by part: one for each submesh
    MeshGeometry geometry_;
};

}  // namespace engine
