#include "engine/canvas/button.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_parts.h"
#include "engine/scene/world.h"

namespace engine {

void Button::OnAttached(bool keptWorldPose) { RectParts::Enter(RectParts::ButtonOn, *this); }
void Button::OnDetached() { RectParts::Leave(RectParts::ButtonOn, *this); }

bool Button::TakesTouches() const {
    if (!ActiveAndEnabled() || World::Current().SceneLoadPending()) return false;
    for (const SceneObject* object = &Object(); object; object = object->Parent()) {
        RectTransform* rect = object->Rectangle();
        const CanvasGroup* group = rect ? RectParts::GroupOn(*rect) : nullptr;
        if (group && group->Enabled() && !group->interactable) return false;
    }
    return true;
}

void Button::Click() {
    if (!CanBeClicked()) return;
    ++clickCount_;
    Clicked();
}

}  // namespace engine
