#pragma once
#include "engine/scene/component.h"

namespace engine {

// Base of components that lay rectangles out: in every tick, when enabled, and whenever Arrange is called.
class Arranger : public Component {
public:
    virtual void Arrange() = 0;

    void OnEnabled() override { Arrange(); }
    void OnWidgetFrame() override { Arrange(); }

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;
};

// Lays its active children out side by side in the order of the tree; from the left, or from the top when
// `vertical`. Children keep their sizes unless told to fill, and may be scaled without pushing the others.
class Row final : public Arranger {
public:
    bool vertical = false;
    float spacing = 0;     // canvas units between two children
    Vec4 padding{0};       // left, right, top, bottom
    Vec2 align{0.5f};      // where the children stand in spare room: {0, 1} is the upper left
    bool fitSize = false;  // fits the row's length to its children, and its breadth unless fillBreadth is set
    bool fillLength = false;   // children share the length
    bool fillBreadth = false;  // children take the whole breadth

    void Arrange() override;
};

// Makes the rectangle as wide, or as high, as the text on the same object needs.
class FitText final : public Arranger {
public:
    bool width = true, height = false;
    Vec2 padding{0};     // both sides together
    float mostWide = 0;  // canvas units; 0: no limit. A longer text shrinks if its autoSizeMin is set

    void Arrange() override;
};

}  // namespace engine
