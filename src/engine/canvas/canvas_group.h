#pragma once
#include "engine/scene/component.h"

namespace engine {

// Fades and switches a widget with everything below it.
class CanvasGroup final : public Component {
public:
    float alpha = 1;            // times that of the groups above
    bool interactable = true;   // false: no button in it reacts to a click
    bool blocksTouches = true;  // false: touches pass through it and everything below

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;
};

}  // namespace engine
