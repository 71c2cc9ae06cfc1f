#pragma once
#include <string_view>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Font;
struct Glyph;

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// How a text is set. Lengths are canvas units.
//
// Tags change it inside the text: <size=150%>, <size=40>, <voffset=0.2em>, <color=#ffcc00> and <b>, each up
// to its closing tag, such as </size>. Anything else in angle brackets is text.
struct TextStyle {
    const Font* font = nullptr;  // null: the game's own
    float fontSize = 44;
    Align align = Align::Center;  // with Left, text that runs from right to left stands on the right
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wrap = true;
    float autoSizeMin = 0;  // above 0: shrinks down to this size until the text fits its rectangle
    float lineSpacing = 1;  // times the font's own
    float outline = 0;      // width
    Color outlineColor = kBlack;
    Vec2 shadowOffset{0};  // no shadow when this and shadowSoftness are 0
    float shadowSoftness = 0;
    Color shadowColor{0, 0, 0, 0.5f};

    bool operator==(const TextStyle&) const = default;
};

// A text set into lines.
struct TextLayout {
    struct Placed {
        const Glyph* glyph;
        Vec2 position;  // of the pen on its base line, from the upper left corner of the box, y up
        float size;     // font size
        bool bold;
        bool colored;  // has a colour of its own
        Color color;
    };
    std::vector<Placed> glyphs;
    Vec2 size{0};  // of what is written
    int lines = 0;
    float fontSize = 0;       // after shrinking
    bool brokenWord = false;  // a word was longer than a line
    bool loneLetter = false;  // a single Japanese or Chinese letter, or a number, was left for the next line
};

// Sets a text into a box; a width of 0 never wraps.
TextLayout LayOutText(std::string_view text, const TextStyle& style, Vec2 box);

}  // namespace engine
