#include "engine/canvas/text.h"

#include "engine/canvas/painter.h"
#include "engine/canvas/rect_transform.h"
#include "engine/render/glyph_atlas.h"
#include "engine/text/font.h"

namespace engine {
namespace {

constexpr float kBolder = 0.02f;  // how much farther out the edge of a bold letter is, in parts of its size
constexpr float kUnitsPerEdge = 2 * GlyphAtlas::kReach;  // parts of the font size from no to full distance
constexpr float kFar = 1e6f;

// Where the outline of the left letter ends and that of the right one begins. Marks that stand over a letter
// have no such place.
float Between(const TextLayout::Placed& left, const TextLayout::Placed& right, float none) {
    const Rect &a = left.glyph->ink, &b = right.glyph->ink;
    const float end = left.position.x + (a.x + a.width) * left.size;
    const float begin = right.position.x + b.x * right.size;
    const bool besides = left.position.y == right.position.y && a.width > 0 && b.width > 0 &&
                         left.position.x + a.Center().x * left.size < begin &&
                         end < right.position.x + b.Center().x * right.size;
    return besides ? (end + begin) / 2 : none;
}

void CutAcross(Rect& box, Rect& part, float left, float right) {
    const float from = std::clamp((left - box.x) / box.width, 0.0f, 1.0f);
    const float to = std::clamp((right - box.x) / box.width, from, 1.0f);
    box = {box.x + from * box.width, box.y, (to - from) * box.width, box.height};
    part = {part.x + from * part.width, part.y, (to - from) * part.width, part.height};
}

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
            const GlyphAtlas::Place& place = atlas.Find(*placed.glyph);
            if (place.part.width <= 0) continue;
            const float size = placed.size;
            const Vec2 pen = upperLeft + placed.position + shift;
            const float bolder = placed.bold ? kBolder : 0;
            const float out = (wider / size + bolder) / kUnitsPerEdge;
            const float soft = softness / size / kUnitsPerEdge;
            Rect box{pen.x + place.box.x * size, pen.y + place.box.y * size, place.box.width * size,
                     place.box.height * size};
            Rect part = place.part;
            CanvasPainter::Over over;
            if (apart) {
                over.edge = 0.5f - ((shift == Vec2(0) ? 0 : outline) / size + bolder) / kUnitsPerEdge;
                over.away = shift * Vec2(part.width / box.width, -part.height / box.height);
                const bool first = i == 0, last = i + 1 == layout.glyphs.size();
                const float left = first ? -kFar : Between(layout.glyphs[i - 1], placed, -kFar);
                const float right = last ? kFar : Between(placed, layout.glyphs[i + 1], kFar);
                CutAcross(box, part, upperLeft.x + shift.x + left, upperLeft.x + shift.x + right);
            }
            painter.Letter(box, part, std::max(0.5f - out, 0.04f), soft,
                           ownColors && placed.colored ? placed.color : all, over);
        }
    };
    if (shadowOffset != Vec2(0) || shadowSoftness > 0)
        layer(shadowOffset, outline, shadowSoftness, shadowColor);
    if (outline > 0) layer(Vec2(0), outline, 0, outlineColor);
    layer(Vec2(0), 0, 0, color.WithAlpha(1), true);
}

}  // namespace engine
