#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/math/math.h"

namespace engine {

// One letter. Lengths are parts of the font size.
struct Glyph {
    char32_t letter = 0;
    float advance = 0;  // to the next pen position
    Rect box;           // of its ink and the soft edge around it, from the pen, y up
    Rect part;          // of the glyph atlas
    bool visible = false;
};

// A font file, ready at any size: its letters are kept as distances to their edge.
class Font {
public:
    // A file under content/fonts, read once. When it is missing or broken the log says so once and the
    // letters of the built-in font are used.
    static const Font& Get(const std::string& file);
    // The game's own font.
    static const Font& Default();
    static void SetDefault(const std::string& file);

    ~Font();
    float Ascent() const { return ascent_; }    // above the base line
    float Descent() const { return descent_; }  // below it, positive
    float LineHeight() const { return lineHeight_; }
    float CapHeight() const { return capHeight_; }
    // A letter the font lacks comes from the built-in font, or is a box.
    const Glyph& GlyphOf(char32_t letter) const;
    float Kerning(char32_t left, char32_t right) const;

private:
    struct Face;
    explicit Font(const std::string& file);

    std::unique_ptr<Face> face_;
    mutable std::unordered_map<char32_t, Glyph> glyphs_;
    float ascent_ = 0.8f, descent_ = 0.2f, lineHeight_ = 1.2f, capHeight_ = 0.7f;
};

}  // namespace engine
