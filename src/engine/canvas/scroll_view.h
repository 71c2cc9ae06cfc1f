#pragma once
#include "engine/canvas/pointer.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace engine {

class RectTransform;

// Drags `content` behind its own rectangle. It glides on when let go and is pulled back elastically past its
// ends. Of several fingers it follows the one that began to drag last. On the same object it needs a graphic
// to be touched by, and a Mask to cut the content off.
class ScrollView : public Component, public DragHandler {
public:
    Ref<RectTransform> content;
    bool horizontal = false;
    bool vertical = true;
    float elasticity = 0.1f;          // seconds to come back from beyond an end; 0 stops dead at the ends
    float decelerationRate = 0.135f;  // fraction of the speed left after a second
    Event<Vec2> Scrolled;             // the new normalised position

    // 0 to 1 from the left and from below; beyond that while pulled past an end.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    Vec2 Velocity() const { return velocity_; }  // canvas units a second
    void SetVelocity(Vec2 velocity) { velocity_ = velocity; }
    bool Dragging() const { return dragging_; }

    bool Glides() const override;
    void OnPrepareDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(Vec2 notches) override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    Vec2 Overshoot(Vec2 shift) const;  // how far the content would stand beyond its ends after a shift
    void MoveContent(Vec2 shift);
    void Glide();

    Vec2 velocity_{0};
    Vec2 contentStart_{0}, pointerStart_{0}, previous_{0};
    bool dragging_ = false;
    int finger_ = 0;  // the finger that drags the content
};

}  // namespace engine
