#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/math/math.h"

namespace engine {

class Font;

// One letter. Lengths are parts of the font size.
struct Glyph {
    const Font* font = nullptr;
    uint32_t index = 0;  // in the font's file
    float advance = 0;   // to the next pen position
    Rect ink;            // from the pen, y up; empty for a space
};

// A font file, good at any size.
class Font {
public:
    // A file under content/fonts, read once. When it is missing or broken the log says so once, and the
    // letters of the built-in font are used.
    // Letters that it lacks are taken from the font `more`, if one is named.
    static const Font& Get(const std::string& file, const std::string& more = "");
    // The game's own font.
    static const Font& Default();
    static void SetDefault(const std::string& file);
    static void AddToDefault(const std::string& more);  // in place of what was added before

    ~Font();
    float Ascent() const { return ascent_; }    // above the base line
    float Descent() const { return descent_; }  // below it, positive
    float LineHeight() const { return lineHeight_; }
    float CapHeight() const { return capHeight_; }
    // What neither this font nor the one beside it has comes from the built-in one, where a box stands for
    // what no font has.
    const Glyph& GlyphOf(char32_t letter) const;
    // What is added between two letters.
    float Kerning(const Glyph& left, const Glyph& right) const;

private:
    friend class GlyphAtlas;
    struct Face;
    explicit Font(std::unique_ptr<Face> face);
    static const Font& BuiltIn();
    const Font& Next() const { return more_ ? *more_ : BuiltIn(); }  // for letters that this one lacks

    std::unique_ptr<Face> face_;
    const Font* more_ = nullptr;
    mutable std::unordered_map<char32_t, Glyph> glyphs_;
    float ascent_ = 0, descent_ = 0, lineHeight_ = 0, capHeight_ = 0;
};

}  // namespace engine
