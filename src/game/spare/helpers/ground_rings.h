#pragma once
#include <memory>

#include "engine/render/mesh.h"

namespace game {

// A flat ring of separate quads. The last of the points on its rim is the first one again.
std::shared_ptr<engine::Mesh> GetRingMesh(float innerRadius, float outerRadius, int points);
// As above, with each corner moved to the ground below it. The corners are relative to the centre.
std::shared_ptr<engine::Mesh> GetSmartRingMesh(engine::Vec3 center, float innerRadius, float outerRadius,
                                               int points);
// The ground below a point, up to nine metres down; far below where there is none.
engine::Vec3 GetProjectedVector(engine::Vec3 position);

}  // namespace game
