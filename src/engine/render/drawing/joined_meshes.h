#pragma once
#include <memory>
#include <vector>

#include "engine/render/mesh_geometry.h"

namespace engine {

// Meshes that are drawn as one, each at a place of its own. Bodies made of the same meshes share one
// JoinedMeshes.
class JoinedMeshes {
public:
    static std::shared_ptr<JoinedMeshes> Of(const std::vector<std::shared_ptr<Mesh>>& meshes);
    explicit JoinedMeshes(std::vector<std::shared_ptr<Mesh>> meshes);

    MeshGeometry& Updated();

private:
    std::vector<std::shared_ptr<Mesh>> meshes_;
    std::vector<const Mesh*> plain_;
    MeshGeometry geometry_;
};

}  // namespace engine
