#pragma once
#include "engine/scene/component.h"

namespace engine {

// Lays its active children out side by side in the order of the tree; from the left, or from the top when
// `vertical`. Children keep their sizes unless told to fill.
class Row final : public Component {
public:
    bool vertical = false;
    float spacing = 0;       // units between two children
    Vec4 padding{0};         // left, right, top, bottom
    Vec2 align{0.5f, 0.5f};  // where the children stand in spare room: {0, 1} is the upper left
    bool fitSize = false;    // takes the size of its children along the row
    bool fillWidth = false, fillHeight = false;  // children share the row's room in this direction

    // Happens by itself every tick; call it to read places sooner.
    void Arrange();

    void OnEnabled() override;
    void OnWidgetFrame() override;
};

// Makes the rectangle as wide or as high as the text on the same object needs.
class FitText final : public Component {
public:
    bool width = true, height = false;
    Vec2 padding{0};  // both sides together

    void Fit();
    void OnEnabled() override;
    void OnWidgetFrame() override;
};

}  // namespace engine
