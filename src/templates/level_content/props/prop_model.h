#pragma once
#include <memory>
#include <vector>

#include "engine/render/mesh.h"
#include "game/base/game.h"

namespace engine {
class Material;
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace game {

// Builds a prop's mesh from shapes with soft edges. The prop stands on the floor around the origin and faces
// +Z. `at` is always the middle of a part's bottom; a turned part turns about that point.
class PropModel {
public:
    PropModel() { mesh_.submeshes.resize(2); }

    PropModel& Box(Color color, Vec3 size, Vec3 at, Vec3 turn = kZero);
    PropModel& Tube(Color color, float radius, float height, Vec3 at, Vec3 turn = kZero);
    // Narrows from one radius to another; either may be 0.
    PropModel& Cone(Color color, float bottomRadius, float topRadius, float height, Vec3 at,
                    Vec3 turn = kZero);
    PropModel& Ball(Color color, Vec3 size, Vec3 at);
    // The parts added next shine by themselves.
    PropModel& Shining() {
        part_ = 1;
        return *this;
    }
    PropModel& Dull() {
        part_ = 0;
        return *this;
    }
    // The materials that all props share: one for lit parts, and one for parts that shine.
    static const std::vector<std::shared_ptr<Material>>& Paint();
    std::shared_ptr<Mesh> Share() const { return mesh_.Share(); }

private:
    PropModel& Add(Mesh part, Color color, float height, Vec3 at, Vec3 turn);

    Mesh mesh_;  // submesh 0 is lit, 1 shines
    size_t part_ = 0;
};

// A child with this look.
SceneObject& AddPart(SceneObject& parent, const char* name, const PropModel& model, Vec3 position = kZero,
                     float yaw = 0);
// A child that shines, with an unlit material such as LightPaint().
MeshRenderer& AddLight(SceneObject& parent, const char* name, const Mesh& mesh,
                       const std::shared_ptr<Material>& paint, Vec3 position = kZero);
// An unlit material in one colour. The same colour always gets the same material.
std::shared_ptr<Material> LightPaint(Color color);

}  // namespace game
