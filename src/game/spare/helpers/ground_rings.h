#pragma once
#include <memory>

#include "engine/render/mesh.h"

namespace game {

// A flat ring of separate quads, one fewer than `points`: the last point on its rim is the first one again.
std::shared_ptr<engine::Mesh> GetRingMesh(float innerRadius, float outerRadius, int points);
// As above, with each corner put on the ground. The corners are relative to the centre.
std::shared_ptr<engine::Mesh> GetSmartRingMesh(engine::Vec3 center, float innerRadius, float outerRadius,
                                               int points);
// The ground at a point, from one metre above it to nine below; far below where there is none.
engine::Vec3 GetProjectedVector(engine::Vec3 position);

}  // namespace game
