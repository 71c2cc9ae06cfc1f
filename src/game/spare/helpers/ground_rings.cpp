#include "game/spare/helpers/ground_rings.h"

#include <functional>

#include "game/base/debug_draw.h"
#include "game/base/math_ext.h"
#include "game/base/vector2z.h"

namespace game {
namespace {
constexpr float kAbove = 1, kRayLength = 10, kNoGround = 100;  // metres

std::shared_ptr<Mesh> Ring(float inner, float outer, int points, const std::function<Vec3(Vec3)>& place) {
    Mesh ring;
    const int sides = points - 1;
    for (int i = 0; i < sides; ++i) {
        const auto corner = [&](int side, float radius) {
            return place(
                Vector2z(AngleVec(-360 * static_cast<float>(side) / static_cast<float>(sides), radius)));
        };
        ring.AddQuad(corner(i, inner), corner(i, outer), corner(i + 1, outer), corner(i + 1, inner));
    }
    return ring.Share();
}
}  // namespace

std::shared_ptr<Mesh> GetRingMesh(float innerRadius, float outerRadius, int points) {
    return Ring(innerRadius, outerRadius, points, std::identity());
}

std::shared_ptr<Mesh> GetSmartRingMesh(Vec3 center, float innerRadius, float outerRadius, int points) {
    return Ring(innerRadius, outerRadius, points,
                [center](Vec3 corner) { return GetProjectedVector(center + corner) - center; });
}

Vec3 GetProjectedVector(Vec3 position) {
    RayHit hit;
    const bool found = DDraw::Raycast(position + kUp * kAbove, -kUp, hit, kRayLength, masks::kWalls);
    return found ? hit.point : position - kUp * kNoGround;
}

}  // namespace game
