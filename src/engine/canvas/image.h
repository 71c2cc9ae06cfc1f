#pragma once
#include <memory>
#include <optional>

#include "engine/canvas/graphic.h"
#include "engine/render/sprite.h"

namespace engine {

// How a rectangle without a sprite looks. Lengths are canvas units.
struct RectStyle {
    float radius = 0;            // of the corners; more than half the height makes a pill
    std::optional<Color> below;  // the colour runs to this one at the lower edge
    float outline = 0;           // width, inside the rectangle
    Color outlineColor = kBlack;
    float lip = 0;  // height of the thick lower edge that makes a button look like a key to press
    Color lipColor = kBlack;
    float shadow = 0;  // how soft; 0 for none
    Vec2 shadowOffset{0, -8};
    Color shadowColor{0, 0, 0, 0.35f};

    bool operator==(const RectStyle&) const = default;
};

enum class ImageFill {
    Whole,
    Horizontal,  // from the left; from the right unless clockwise
    Vertical,    // from below; from above unless clockwise
    Radial       // from the top around the middle
};

struct ImageLook {
    std::shared_ptr<Sprite> sprite;  // null: a rectangle in this style
    RectStyle style;
    ImageFill fill = ImageFill::Whole;
    float fillAmount = 1;  // 0 to 1
    bool fillClockwise = true;
    bool preserveAspect = false;  // the sprite keeps its proportions inside the rectangle

    bool operator==(const ImageLook&) const = default;
};

// A sprite or a shape.
class Image : public Graphic, public ImageLook {
public:
    void SetNativeSize();  // the sprite's own

protected:
    bool Changed() const override { return static_cast<const ImageLook&>(*this) != drawn_; }
    void Paint(CanvasPainter& painter) override;

private:
    ImageLook drawn_;
};

}  // namespace engine
