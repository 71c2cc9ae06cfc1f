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

// Shows on the floor how far somebody sees: a cone that walls cut off. It only shows; what he notices is his
// targeting's affair. Sits on a child of the one whose facing it follows.
//
// The texture of its material runs along its length: 0 at the tip, 1 at the full distance.
class FieldOfView final : public Component {
public:
    static inline bool ignorePlayerDistance = false;  // every cone is drawn as if the hero were near

    LayerMask obstacleMask = masks::kWalls;
    float meshResolution = 0.4f;    // rays for each degree
    int edgeResolveIterations = 4;  // with which a wall's end between two rays is looked for
    float edgeDstThreshold = 0.5f;  // metres between two rays that meet different walls
    Ref<MeshRenderer> renderer;     // on the same object

    // Sets it up, or gives it another size. It shows nothing before.
    void Init(float distance, float angle);
    void SetDistance(float distance) { viewRadius_ = distance; }  // once it is set up; drawn with this tick
    // The way over the ground at an angle in degrees; without `global`, one that turns with the object.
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
    size_t pointCount_ = 0;  // in the mesh, after its tip

    int frameShift_ = 0;  // the cones of a level are not all drawn in the same tick
    Vec3 oldDirection_{0}, oldPosition_{0};
    float oldRadius_ = 0;
};

}  // namespace game
