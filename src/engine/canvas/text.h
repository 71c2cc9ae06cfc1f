#pragma once
#include <string>

#include "engine/canvas/graphic.h"
#include "engine/text/text_layout.h"

namespace engine {

struct TextLook : TextStyle {
    std::string text;  // UTF-8, with the tags of TextStyle

    bool operator==(const TextLook&) const = default;
};

// Words on a canvas. They take no touches unless `raycastTarget` is set.
class Text : public Graphic, public TextLook {
public:
    Text() { raycastTarget = false; }

    // The size that the text would like to have, in a rectangle of this width (0: no limit).
    Vec2 PreferredSize(float width = 0) const;

protected:
    bool Changed() const override { return static_cast<const TextLook&>(*this) != drawn_; }
    void Paint(CanvasPainter& painter) override;

private:
    const TextLayout& Layout(Vec2 box) const;

    TextLook drawn_;
    // The last results of Layout and PreferredSize, with what they were calculated for.
    mutable TextLook laidOut_, measured_;
    mutable Vec2 laidOutFor_{-1}, preferred_{0};
    mutable float measuredFor_ = -1;
    mutable TextLayout layout_;
};

}  // namespace engine
