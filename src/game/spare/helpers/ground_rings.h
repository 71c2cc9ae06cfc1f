#pragma once
#include <memory>

#include "engine/render/mesh.h"

namespace game {

// A ring of separate pieces on the floor. Its last point closes it.
std::shared_ptr<engine::Mesh> GetRingMesh(float innerRadius, float outerRadius, int points);
// The same, laid over what stands on the floor below the centre. Its corners are relative to the centre.
std::shared_ptr<engine::Mesh> GetSmartRingMesh(engine::Vec3 center, float innerRadius, float outerRadius,
                                               int points);
// The ground below a point, up to nine metres down; far below where there is none.
engine::Vec3 GetProjectedVector(engine::Vec3 position);

}  // namespace game
