#include "support/seen_at.h"

#include <algorithm>
#include <glm/gtx/intersect.hpp>

#include "engine/physics/physics.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

float SeenAt(const std::vector<const MeshRenderer*>& scenery, Vec3 from, Vec3 way) {
    float nearest = Physics::kFar;
    for (const MeshRenderer* look : scenery) {
        const Mesh& mesh = *look->GetMesh();
        const Vec3 start = look->Object().ToLocal(from), along = look->Object().ToLocal(from + way) - start;
        for (const auto& corners : mesh.submeshes)
            for (size_t i = 0; i + 2 < corners.size(); i += 3) {
                const Vec3 a = mesh.positions[corners[i]];
                const Vec3 ab = mesh.positions[corners[i + 1]] - a, ac = mesh.positions[corners[i + 2]] - a;
                Vec2 place;  // in the triangle
                float distance = 0;
                if (glm::intersectRayTriangle(start, along, a, a + ab, a + ac, place, distance) &&
                    distance > 0)
                    nearest = std::min(nearest, distance);
            }
    }
    return nearest;
}

}  // namespace game
