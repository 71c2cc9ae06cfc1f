#pragma once
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

struct MeshHalves {
    Mesh above;  // on the side to which the plane's normal points
    Mesh below;
};

// Cuts a mesh in two along a plane, given in the mesh's own space. Where it was cut both halves are closed
// with a surface of this colour, in this submesh; a hollow one is filled. A half without triangles is empty.
MeshHalves Slice(const Mesh& mesh, Vec3 point, Vec3 normal, Color inside = kWhite, int insideSubmesh = 0);

// Breaks a mesh into about this many closed pieces.
std::vector<Mesh> Shatter(const Mesh& mesh, int pieces, Color inside = kWhite, int insideSubmesh = 0);

}  // namespace engine
