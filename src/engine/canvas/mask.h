#pragma once
#include "engine/scene/component.h"

namespace engine {

// Cuts its widget and everything below it off at the edge of its rectangle, for the eye and for the finger.
class Mask final : public Component {
public:
    float radius = 0;  // of the corners, canvas units; more than half the height makes a circle or pill
    // Shows what lies outside the rectangle instead: with a dark cover as its child, larger than the screen,
    // it is a hole in the dark. Touches go through the hole.
    bool inverse = false;

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;
};

}  // namespace engine
