#pragma once
#include <typeindex>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "game/core/types/flow_types.h"
#include "game/ui/window/window.h"

namespace game {

class UIEventButton;

// Darkens the screen except for the button of a newly opened event. The window closes when the event's first
// screen opens, or when the event ends before the player has gone there.
class UIDarknessEventTool final : public UIWindow {
public:
    std::vector<std::type_index> hidingWindowTypes;  // the first screens of the events
    Ref<CanvasGroup> group;
    Ref<SceneObject> buttonHolder;  // above the darkness
    Ref<SceneObject> glow;

    void PrepareShow(EventType eventType) { eventType_ = eventType; }

    void Init() override {}
    void Build() override;
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void HideSelf();

    EventType eventType_ = EventType::None;
    Ref<UIEventButton> eventButton_;
    Ref<SceneObject> eventButtonParent_;  // where the button belongs
};

}  // namespace game
