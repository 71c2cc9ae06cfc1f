#pragma once
#include <memory>
#include <vector>

#include "engine/physics/ray_fan.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

// Draws a cone on the floor, cut off by obstacles: what an enemy sees, or how far the hero's weapon reaches.
// It is only a drawing; Targeting decides what an enemy notices. Sits on a child of the object whose
// direction it follows.
//
// The material's texture runs along the cone: 0 at the tip, 1 at the full distance.
class FieldOfView final : public Component {
public:
    static inline bool ignorePlayerDistance = false;  // every cone is drawn as if the hero were near

    LayerMask obstacleMask = masks::kWalls;
    float meshResolution = 0.4f;    // rays for each degree
    int edgeResolveIterations = 4;  // steps of the search for a wall's edge between two rays
    float edgeDstThreshold = 0.5f;  // metres; rays whose lengths differ by more hit different walls
    Ref<MeshRenderer> renderer;     // on the same object

    // Call this first: before it the cone shows nothing. Later calls change its size.
    void Init(float distance, float angle);
    void SetDistance(float distance) { viewRadius_ = distance; }  // only after Init
    // The direction over the ground at an angle in degrees; without `global` the angle is relative to the
    // object.
    Vec3 DirFromAngle(float angle, bool global) const;

    float ViewRadius() const { return viewRadius_; }
    float ViewAngle() const { return viewAngle_; }

    void OnLateFrame() override;

private:
    struct ViewCast {
        bool hit;
        Vec3 point;
        float distance;
        float angle;
    };

    bool IsTimeToDraw();
    void DrawFieldOfView();
    ViewCast Cast(float angle) const;
    void AddEdge(const ViewCast& earlier, const ViewCast& later);
    void AddPoint(const ViewCast& cast);

    float viewRadius_ = 0;
    float viewAngle_ = 0;
    int stepCount_ = 0;
    float stepAngleSize_ = 0;
    RayFan rays_;
    Mat4 toLocal_{1};
    std::shared_ptr<Mesh> viewMesh_;
    size_t pointCount_ = 0;  // the mesh's points without the tip

    int frameShift_ = 0;  // ticks, random for each cone, so that not all are drawn in the same tick
    Vec3 oldDirection_{0}, oldPosition_{0};
    float oldRadius_ = 0;
};

}  // namespace game
