#pragma once
#include "engine/canvas/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace engine {

// Access to the private fields of a rectangle, for the code of this folder.
struct RectParts {
    static Canvas*& CanvasOn(RectTransform& rect) { return rect.canvas_; }
    static CanvasGroup*& GroupOn(RectTransform& rect) { return rect.group_; }
    static Graphic*& GraphicOn(RectTransform& rect) { return rect.graphic_; }
    static Mask*& MaskOn(RectTransform& rect) { return rect.mask_; }
    static Button*& ButtonOn(RectTransform& rect) { return rect.button_; }
    static Arranger*& ArrangerOn(RectTransform& rect) { return rect.arranger_; }
    static Vec2 WayToGo(const RectTransform& rect) { return rect.WayToGo(); }

    // The rectangle of a component's object, added when there is none.
    static RectTransform& Of(const Component& component) {
        RectTransform* rect = component.Object().Rectangle();
        return rect ? *rect : component.Object().AddComponent<RectTransform>();
    }
    // Registers a component with its object's rectangle, or removes it. `place` selects the field, such as
    // GraphicOn.
    template <typename Part>
    static void Enter(Part*& (*place)(RectTransform&), Part& part) {
        place(Of(part)) = &part;
    }
    template <typename Part>
    static void Leave(Part*& (*place)(RectTransform&), Part& part) {
        RectTransform* rect = part.Object().Rectangle();
        if (rect && place(*rect) == &part) place(*rect) = nullptr;
    }
};

}  // namespace engine
