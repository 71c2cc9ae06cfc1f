#pragma once
#include <memory>

#include "engine/render/mesh.h"

namespace game {

// Flat meshes for marks on the floor. Sizes are in metres.
class MeshUtils {
public:
    // A filled disc with `n` corners.
    static std::shared_ptr<engine::Mesh> GetCircleMesh(float radius, int n);
    // A band between two radii; u runs round the band once, v from its inner to its outer edge.
    static std::shared_ptr<engine::Mesh> GetSimpleRing(float innerRadius, float outerRadius, int sidesN);
};

}  // namespace game
