#pragma once
#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/slots.h"
#include "game/spare/parts/triggers.h"

namespace game {

// Tells where the first finger touches the level.
class ProjectionClicker final : public Component, public ISlotOwner {
public:
    // With Cam_Perpendicular, triggers get positions on the screen, in pixels.
    enum class Axis { XY = 0, XZ = 1, Cam_Perpendicular = 2 };

    Axis axis = Axis::XZ;
    LayerMask planeMask = masks::kUnlessIgnored;
    float distance0 = 1, distanceMax = 100;  // metres before the camera
    Ref<Vector2Trigger> onBegan, onEnded;    // each may be null
    Vector2Reference cursorTarget;

    void VisitSlots(const SlotVisitor& visit) override { visit(onBegan, onEnded, cursorTarget); }
    void OnFrame() override;

private:
    Vec2 Project() const;
};

// Puts its four children along the edges of what the camera sees of a surface.
class SetBorders final : public Component {
public:
    LayerMask planeMask = masks::kUnlessIgnored;
    void OnCreated() override;
};

}  // namespace game
