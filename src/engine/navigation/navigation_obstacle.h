#pragma once
#include "engine/navigation/navigation.h"
#include "engine/scene/component.h"

namespace engine {

// Makes the ground on the object's colliders, and on those below it, an area of its own, so that agents can
// avoid it or prefer a way round it.
class NavigationArea final : public Component {
public:
    static constexpr int kNotWalkable = -1;
    int area = 0;  // 0 to 15, or kNotWalkable
};

// Closes the navigation mesh in its box as long as it is enabled: a closed door, a pane of glass. The box is
// cut out where it stood when the mesh was made, so the obstacle may sit on a door leaf that slides away. The
// mesh leaves out the colliders on the obstacle's object and below it, so that the way is free while the
// obstacle is disabled. With another `area` the way stays open, and agents that avoid that area go round it.
class NavigationObstacle final : public Component {
public:
    Vec3 Center() const { return center_; }
    void SetCenter(Vec3 center) { center_ = center; }  // in the object's space
    Vec3 Size() const { return size_; }
    void SetSize(Vec3 size) { size_ = size; }  // whole lengths of the edges

    int area = NavigationArea::kNotWalkable;  // of the ground in the box

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Vec3 center_{0};
    Vec3 size_{1};
};

}  // namespace engine
