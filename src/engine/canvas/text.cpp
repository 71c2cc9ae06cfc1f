#include "engine/canvas/text.h"

#include "engine/canvas/painter.h"
#include "engine/canvas/rect_transform.h"
#include "engine/render/glyph_atlas.h"
#include "engine/text/font.h"

namespace engine {
namespace {

constexpr float kBolder = 0.02f;  // how much farther out a bold letter's edge is, as a fraction of its size
// The fraction of the font size that a distance of 1 in the atlas stands for.
constexpr float kEmsPerDistance = 2 * GlyphAtlas::kReach;

}  // namespace

const TextLayout& Text::Layout(Vec2 box) const {
    if (box != laidOutFor_ || static_cast<const TextLook&>(*this) != laidOut_) {
        laidOut_ = *this;
        laidOutFor_ = box;
        layout_ = LayOutText(text, *this, box);
    }
    return layout_;
}

Vec2 Text::PreferredSize(float width) const {
    if (width != measuredFor_ || static_cast<const TextLook&>(*this) != measured_) {
        measured_ = *this;
        measuredFor_ = width;
        TextStyle style = *this;
        style.autoSizeMin = 0;
        preferred_ = LayOutText(text, style, {width, 0}).size;
    }
    return preferred_;
}

void Text::Paint(CanvasPainter& painter) {
    drawn_ = *this;
    const Rect& box = painter.Box();
    const TextLayout& layout = Layout({box.width, box.height});
    const Vec2 upperLeft{box.x, box.y + box.height};
    GlyphAtlas& atlas = GlyphAtlas::Shared();

    // Shadows, outlines and letters are layers of their own, so that no letter's outline covers its
    // neighbour. While a text fades it must still look like one picture, so they leave out what the next
    // layer covers, and what belongs to the neighbour.
    const bool fades = painter.Alpha() < 1;
    const auto layer = [&](Vec2 shift, float wider, float softness, Color all, bool ownColors = false) {
        const bool apart = fades && !ownColors;
        for (size_t i = 0; i < layout.glyphs.size(); ++i) {
            const TextLayout::Placed& placed = layout.glyphs[i];
            const GlyphAtlas::Place place = apart ? atlas.OwnPart(layout, i) : atlas.Find(*placed.glyph);
            if (place.part.width <= 0) continue;
            const float size = placed.size;
            const Vec2 pen = upperLeft + placed.position + shift;
            const float bolder = placed.bold ? kBolder : 0;
            const float out = (wider / size + bolder) / kEmsPerDistance;
            const float soft = softness / size / kEmsPerDistance;
            const Rect box{pen.x + place.box.x * size, pen.y + place.box.y * size, place.box.width * size,
                           place.box.height * size};
            CanvasPainter::Over over;
            if (apart) {
                over.edge = 0.5f - ((shift == Vec2(0) ? 0 : outline) / size + bolder) / kEmsPerDistance;
                over.away = shift * Vec2(place.part.width / box.width, -place.part.height / box.height);
            }
            painter.Letter(box, place.part, std::max(0.5f - out, 0.04f), soft,
                           ownColors && placed.colored ? placed.color : all, over);
        }
    };
    if (shadowOffset != Vec2(0) || shadowSoftness > 0)
        layer(shadowOffset, outline, shadowSoftness, shadowColor);
    if (outline > 0) layer(Vec2(0), outline, 0, outlineColor);
    layer(Vec2(0), 0, 0, color.WithAlpha(1), true);
}

}  // namespace engine
