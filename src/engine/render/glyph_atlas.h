#pragma once
#include <memory>
#include <unordered_map>

#include "engine/math/math.h"

namespace engine {

class Texture;
struct Glyph;
struct TextLayout;

// The letters of all fonts in one texture, each drawn when it is first seen. They are kept as distances to
// their edge, so one drawing serves all sizes, outlines and soft shadows: 0.5 is the edge, more is inside.
class GlyphAtlas {
public:
    static constexpr float kPixelsPerEm = 56;
    static constexpr float kReach = 10 / kPixelsPerEm;  // how far the distances go, times the font size

    static GlyphAtlas& Shared();
    GlyphAtlas();
    ~GlyphAtlas();

    // Where the glyph stands: `box` from the pen in fractions of the font size, y up, with the room for
    // outlines; `part` in the texture from 0 to 1, from its upper left corner. Empty for a space.
    struct Place {
        Rect box, part;
    };
    const Place& Find(const Glyph& glyph);
    // As Find, for a letter of a text, but cut off halfway to the letters beside it, so that outlines don't
    // lie over each other in a text that fades.
    Place OwnPart(const TextLayout& layout, size_t letter);
    Texture& Picture() { return *texture_; }

private:
    Place Draw(const Glyph& glyph);

    std::unique_ptr<Texture> texture_;
    std::unordered_map<const Glyph*, Place> places_;
    int x_ = 1, y_ = 1, rowHeight_ = 0;
    bool full_ = false;
};

}  // namespace engine
