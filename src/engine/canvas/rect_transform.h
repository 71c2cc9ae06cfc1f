#pragma once
#include <string>

#include "engine/scene/component.h"

namespace engine {

class Arranger;
class Button;
class Canvas;
class CanvasGroup;
class Graphic;
class Mask;
class SceneObject;

// A rectangle on a canvas, laid out inside the rectangle of the parent object. Every widget has one; adding
// an image, a text or a button to an object without a rectangle adds it.
//
// The anchors are fractions of the parent's width and height, from its lower left corner. Where both are one
// point the rectangle has the size `SizeDelta` and keeps its distance from that point; where they differ it
// stretches between them, larger than the gap by `SizeDelta`. The pivot is the point of the rectangle that
// stands at `AnchoredPosition` from the anchors, and about which it turns and scales.
//
// Every change takes effect at once, whether it is made here or through the scene object. On an overlay
// canvas the object's world position is the pivot in pixels of the screen, z 0.
//
// Setters return the rectangle, so that a line of layout reads as one:
//     AddRect(panel, "Title").Attach({0.5f, 1}).SetSizeDelta({800, 120}).SetAnchoredPosition({0, -80});
class RectTransform final : public Component {
public:
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 Pivot() const { return pivot_; }
    Vec2 SizeDelta() const { return sizeDelta_; }
    Vec2 AnchoredPosition() const;

    RectTransform& SetAnchors(Vec2 min, Vec2 max);
    RectTransform& SetAnchors(Vec2 point) { return SetAnchors(point, point); }
    RectTransform& SetPivot(Vec2 pivot);
    RectTransform& SetSizeDelta(Vec2 delta);
    RectTransform& SetAnchoredPosition(Vec2 position);
    // For a widget that follows something in the world; to be called in every tick. Moves the pivot to these
    // pixels of the screen. Between two ticks the widget is drawn on its way there, as the world is.
    void GlideTo(Vec2 pixels);
    // For a widget that moves in every tick in another way, such as a list that scrolls: tells how far it
    // moved in this tick, in the parent's space, so that it too is drawn on its way between two ticks.
    void CameBy(Vec2 way);
    // Anchors and pivot at one point: {0.5, 1} hangs it from the middle of the parent's upper edge.
    RectTransform& Attach(Vec2 point) { return SetAnchors(point).SetPivot(point); }
    // Fills the parent but for these margins; negative ones reach over its edge.
    RectTransform& Stretch(float left = 0, float right = 0, float top = 0, float bottom = 0);

    // --- the outcome, in canvas units
    Vec2 Size() const { return size_; }
    RectTransform& SetSize(Vec2 size);  // whatever the anchors are
    Rect LocalRect() const { return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y}; }

    // --- on the screen, in pixels
    Canvas* OwnCanvas() const;  // the outermost canvas above it; null when there is none
    bool Contains(Vec2 screenPoint) const;
    Vec2 ScreenToLocal(Vec2 screenPoint) const;  // into its own space, the pivot at (0, 0)
    Vec3 ScreenToWorld(Vec2 screenPoint) const;  // the point of its plane that is seen there
    Vec2 CenterOnScreen() const;

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;

private:
    friend struct RectParts;
    void Place();  // after a change of this rectangle or the parent's
    Vec2 FindAnchorPoint() const;
    Vec2 WayToGo() const;  // in the world, from where it is drawn between two ticks to where it stands

    Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
    Vec2 sizeDelta_{100};
    Vec2 size_{100};
    Vec2 anchorPoint_{0};    // in the parent's space; AnchoredPosition is measured from it
    Vec2 glided_{0};         // how far it moved in the world in the tick glidedIn_
    int64_t glidedIn_ = -1;  // tick

    // What else sits on the object, so that the canvas need not search for it.
    Canvas* canvas_ = nullptr;
    CanvasGroup* group_ = nullptr;
    Graphic* graphic_ = nullptr;
    Mask* mask_ = nullptr;
    Button* button_ = nullptr;
    Arranger* arranger_ = nullptr;
};

// A new object with a rectangle below the parent.
RectTransform& AddRect(SceneObject& parent, std::string name);
RectTransform& AddRect(Component& parent, std::string name);

}  // namespace engine
