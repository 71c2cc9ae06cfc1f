#include "game/base/mesh_utils.h"

#include "game/base/math_ext.h"
#include "game/base/vector2z.h"

namespace game {

std::shared_ptr<Mesh> MeshUtils::GetCircleMesh(float radius, int n) {
    auto mesh = std::make_shared<Mesh>();
    for (int i = 0; i < n; ++i) {
        mesh->positions.push_back(
            Vector2z(AngleVec(-360.0f * static_cast<float>(i) / static_cast<float>(n), radius)));
        mesh->normals.push_back(-kForward);
    }
    for (uint32_t i = 2; i < mesh->positions.size(); ++i)
        mesh->submeshes[0].insert(mesh->submeshes[0].end(), {0, i - 1, i});
    return mesh;
}

std::shared_ptr<Mesh> MeshUtils::GetSimpleRing(float innerRadius, float outerRadius, int sidesN) {
    auto mesh = std::make_shared<Mesh>();
    for (int corner = 0; corner <= sidesN; ++corner) {
        const float part = static_cast<float>(corner) / static_cast<float>(sidesN);
        const Vec3 outwards = Yaw(360 * part) * kForward;
        mesh->positions.push_back(outwards * innerRadius);
        mesh->positions.push_back(outwards * outerRadius);
        mesh->uvs.push_back({part, 0});
        mesh->uvs.push_back({part, 1});
    }
    for (uint32_t i = 0; i < static_cast<uint32_t>(2 * sidesN); i += 2)
        mesh->submeshes[0].insert(mesh->submeshes[0].end(), {i, i + 1, i + 2, i + 1, i + 3, i + 2});
    return mesh;
}

}  // namespace game
