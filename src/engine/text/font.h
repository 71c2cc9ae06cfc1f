#pragma once
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Font;

// One letter. Lengths are fractions of the font size.
struct Glyph {
    const Font* font = nullptr;
    uint32_t index = 0;  // in the font's file
    float advance = 0;   // to the next pen position
    Rect ink;            // from the pen, y up; empty for a space
};

// A glyph at its place in a line. Lengths are fractions of the font size.
struct ShapedGlyph {
    const Glyph* glyph;
    size_t letter;  // index of the first letter that it stands for; a letter may also need several glyphs
    Vec2 offset;    // from the pen, y up
    float advance;  // to the next pen position, kerning included
};

// A font file, good at any size.
class Font {
public:
    // A file under content/fonts, which stays in memory. When it is missing or broken the log says so, and
    // the letters of the built-in font are used. Letters that it lacks are taken from the font `more`, if one
    // is named.
    static const Font& Get(const std::string& file, const std::string& more = "");
    // The game's own font.
    static const Font& Default();
    static void AddToDefault(const std::string& more);  // as in Get; replaces the font added before

    ~Font();
    float Ascent() const { return ascent_; }    // above the base line
    float Descent() const { return descent_; }  // below it, positive
    float LineHeight() const { return lineHeight_; }
    float CapHeight() const { return capHeight_; }
    // A letter that this font and its `more` font lack comes from the built-in font, which shows a box for
    // unknown letters.
    const Glyph& GlyphOf(char32_t letter) const;
    // Appends the glyphs of a line from left to right. Letters of scripts such as Arabic are joined as they
    // should be. In a text that runs `fromTheRight`, numbers and Latin words still run from left to right.
    void Shape(std::u32string_view line, bool fromTheRight, std::vector<ShapedGlyph>& glyphs) const;

private:
    friend class GlyphAtlas;
    struct Face;
    explicit Font(std::unique_ptr<Face> face);
    static const Font& BuiltIn();
    const Font& Next() const { return more_ ? *more_ : BuiltIn(); }  // for letters that this one lacks
    const Glyph& GlyphAt(uint32_t index) const;
    float Kerning(const Glyph& left, const Glyph& right) const;  // what is added between the two

    std::unique_ptr<Face> face_;
    const Font* more_ = nullptr;
    mutable std::unordered_map<char32_t, const Glyph*> letters_;
    mutable std::unordered_map<uint32_t, Glyph> glyphs_;  // by index
    float ascent_ = 0, descent_ = 0, lineHeight_ = 0, capHeight_ = 0;
};

}  // namespace engine
