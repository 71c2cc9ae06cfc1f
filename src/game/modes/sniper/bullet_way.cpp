#include "game/modes/sniper/bullet_way.h"

#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/level_surfaces.h"

namespace game {
namespace {
// The visible height of an obstacle. A wall's collider has no renderer, as a level's walls are drawn as one
// mesh.
float DrawnTop(const Collider& obstacle) {
    const auto* look = obstacle.GetComponent<MeshRenderer>();
    return look ? look->WorldBounds().max.y : HeightOf(Tile::Wall);
}

// Moves a hit above the visible part to where the bullet comes down on it; false when the bullet passes over
// the obstacle.
bool MeetsWhatIsDrawn(RayHit& hit, Vec3 way) {
    const float above = hit.point.y - DrawnTop(*hit.collider);
    if (above <= 0) return true;
    if (way.y >= 0) return false;
    const Vec3 further = way * (above / -way.y), meeting = hit.point + further;
    constexpr float kRoom = 10;  // metres, more than any obstacle is high
    if (RayHit top; !hit.collider->Raycast(meeting + kUp * kRoom, -kUp, top, kRoom)) return false;
    hit.point = meeting;
    hit.normal = kUp;
    hit.distance += glm::length(further);
    return true;
}
}  // namespace

bool FindObstacle(Vec3 from, Vec3 way, RayHit& hit, float reach, LayerMask mask) {
    bool found = false;
    for (RayHit& next : Physics::Current().RaycastAll(from, way, reach, mask))
        if (MeetsWhatIsDrawn(next, way) && next.distance <= reach &&
            (!found || next.distance < hit.distance)) {
            hit = next;
            found = true;
        }
    return found;
}

}  // namespace game
