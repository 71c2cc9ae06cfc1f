#include "engine/text/text_layout.h"

#include <charconv>
#include <optional>

#include "engine/math/color_text.h"
#include "engine/text/font.h"

namespace engine {
namespace {

constexpr float kSizeStep = 0.93f;               // factor from one try of shrinking to the next
constexpr float kSmallestForLoneLetter = 0.85f;  // of the font size; larger text shrinks for a lone letter

std::optional<float> ReadNumber(std::string_view text, std::string_view unit) {
    if (!text.ends_with(unit)) return std::nullopt;
    text.remove_suffix(unit.size());
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
        return std::nullopt;
    return value;
}

// What the tags say at one place of the text. Each kind has a stack, since texts close them in any order.
class Tags {
public:
    explicit Tags(float fontSize) : fontSize_(fontSize) {}

    float Size() const { return sizes_.empty() ? fontSize_ : sizes_.back(); }
    float Rise() const { return rises_.empty() ? 0 : rises_.back(); }
    bool Bold() const { return bold_ > 0; }
    const Color* OwnColor() const { return colors_.empty() ? nullptr : &colors_.back(); }

    // Reads what stands between < and >; false when it is no tag.
    bool Read(std::string_view tag) {
        const auto close = [&](std::string_view name, auto& pile) {
            if (tag != name) return false;
            if (!pile.empty()) pile.pop_back();
            return true;
        };
        if (tag == "b") return ++bold_, true;
        if (tag == "/b") return bold_ = std::max(bold_ - 1, 0), true;
        if (close("/size", sizes_) || close("/voffset", rises_) || close("/color", colors_)) return true;

        const size_t equals = tag.find('=');
        if (equals == std::string_view::npos) return false;
        const std::string_view name = tag.substr(0, equals), value = tag.substr(equals + 1);
        if (name == "size") {
            const std::optional<float> part = ReadNumber(value, "%"), size = ReadNumber(value, "");
            if (part) return sizes_.push_back(fontSize_ * std::max(*part, 0.0f) / 100), true;
            if (size) return sizes_.push_back(std::max(*size, 0.0f)), true;
        } else if (name == "voffset") {
            const std::optional<float> ems = ReadNumber(value, "em"), units = ReadNumber(value, "");
            if (ems) return rises_.push_back(*ems * Size()), true;
            if (units) return rises_.push_back(*units), true;
        } else if (name == "color") {
            if (const std::optional<Color> color = ReadColor(value)) return colors_.push_back(*color), true;
        }
        return false;
    }

private:
    float fontSize_;
    std::vector<float> sizes_, rises_;
    std::vector<Color> colors_;
    int bold_ = 0;
};

// Takes one letter off the front; a broken byte becomes a question mark.
char32_t NextLetter(std::string_view& text) {
    const auto byte = static_cast<unsigned char>(text[0]);
    const int length = byte < 0x80 ? 1 : byte >> 5 == 6 ? 2 : byte >> 4 == 14 ? 3 : byte >> 3 == 30 ? 4 : 0;
    if (length == 0 || static_cast<size_t>(length) > text.size()) return text.remove_prefix(1), U'?';
    char32_t letter = length == 1 ? byte : byte & (0x7F >> length);
    for (int i = 1; i < length; ++i) {
        if ((static_cast<unsigned char>(text[i]) & 0xC0) != 0x80) return text.remove_prefix(i), U'?';
        letter = letter << 6 | (static_cast<unsigned char>(text[i]) & 0x3F);
    }
    text.remove_prefix(length);
    return letter;
}

bool IsFromTheRight(char32_t letter) { return letter >= 0x0590 && letter < 0x0900; }

// Whether the letter is Japanese or Chinese. Both are written without spaces, and a Chinese line may end
// after almost every letter.
bool IsEastern(char32_t letter) {
    return (letter >= 0x3000 && letter < 0x3100) || (letter >= 0x3400 && letter < 0xA000) ||
           (letter >= 0xFF00 && letter < 0xFF61);
}
// False for punctuation and small letters, which belong to the letter before them.
bool MayBeginLine(char32_t letter) {
    constexpr std::u32string_view kNever =
        U"、。，．！？：；）」』】・ー々%ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)";
    return kNever.find(letter) == kNever.npos;
}

bool IsHiragana(char32_t letter) { return letter >= 0x3041 && letter < 0x30A0; }
bool IsKana(char32_t letter) { return letter >= 0x3041 && letter < 0x3100; }  // only Japanese has them
// A Japanese word mostly ends in hiragana, and the next word begins with another kind of letter.
bool BeginsJapaneseWord(char32_t before, char32_t letter) {
    constexpr std::u32string_view kEnds = U"を、。！？：；）」』】・";
    constexpr std::u32string_view kMiddles = U"おきぎけげしちねびみり";  // within words such as 飛び移る
    if (kEnds.find(before) != kEnds.npos) return true;
    return IsHiragana(before) && !IsHiragana(letter) && kMiddles.find(before) == kMiddles.npos;
}

constexpr size_t kLongestTag = 40;

// How the tags want a letter to look.
struct Letter {
    float size, rise;
    bool bold, colored;
    Color color;
    float width;  // of the glyphs that begin with it
};

// A text without its tags, read and shaped once for all sizes.
struct ReadText {
    std::u32string letters;  // every line ends with \n, also the last
    std::vector<Letter> looks;
    std::vector<ShapedGlyph> glyphs;  // line by line, from left to right
    bool fromTheRight = false, japanese = false;

    ReadText(std::string_view text, const TextStyle& style, const Font& font) {
        letters.reserve(text.size() + 1);
        looks.reserve(text.size() + 1);
        glyphs.reserve(text.size());
        Tags tags(style.fontSize);
        const auto add = [&](char32_t letter) {
            letters += letter;
            const Color* color = tags.OwnColor();
            looks.push_back(
                {tags.Size(), tags.Rise(), tags.Bold(), color != nullptr, color ? *color : kWhite, 0});
            fromTheRight |= IsFromTheRight(letter);
            japanese |= IsKana(letter);
        };
        while (!text.empty()) {
            if (text[0] == '<') {
                const size_t end = text.substr(0, kLongestTag).find('>');
                if (end != std::string_view::npos && tags.Read(text.substr(1, end - 1))) {
                    text.remove_prefix(end + 1);
                    continue;
                }
            }
            const char32_t letter = NextLetter(text);
            if (letter != '\r') add(letter);
        }
        add('\n');

        const std::u32string_view all = letters;
        for (size_t start = 0, end; start < all.size(); start = end + 1) {
            end = all.find(U'\n', start);
            const size_t first = glyphs.size();
            font.Shape(all.substr(start, end - start), fromTheRight, glyphs);
            for (size_t i = first; i < glyphs.size(); ++i) {
                Letter& look = looks[glyphs[i].letter += start];
                look.width += glyphs[i].advance * look.size;
            }
        }
    }
};

// Sets the text line by line at one size.
class Setter {
public:
    Setter(const ReadText& text, const TextStyle& style, const Font& font, Vec2 box, float fontSize)
        : text_(text), style_(style), font_(font), box_(box), scale_(fontSize / style.fontSize) {
        result_.fontSize = fontSize;
    }

    TextLayout Set() {
        for (size_t i = 0; i < text_.letters.size(); ++i) Add(i);
        PlaceGlyphs();
        result_.lines = static_cast<int>(lines_.size());
        result_.size.y = -bottom_;
        return std::move(result_);
    }

private:
    struct Line {
        size_t end;  // index of the letter that begins the next line
        float pen;   // where its next glyph stands
        float baseLine;
    };

    void Add(size_t i) {
        const char32_t letter = text_.letters[i];
        if (letter == '\n') {
            if (wrapped_ && !result_.loneLetter) result_.loneLetter = IsLone(i);
            wrapped_ = false;
            EndLine(i + 1, pen_);
            return;
        }
        const bool space = letter == ' ';
        const char32_t before = i > 0 ? text_.letters[i - 1] : 0;
        if (space) {
            // No break at the space before French punctuation, nor between a number and what it counts.
            const bool countsNext = before >= '0' && before <= '9';
            if (!countsNext && (i + 1 == text_.letters.size() || MayBeginLine(text_.letters[i + 1]))) {
                breakAt_ = i + 1;
                widthAtBreak_ = pen_;
            }
        } else if ((IsEastern(letter) || IsEastern(before)) && MayBeginLine(letter) &&
                   (!text_.japanese || BeginsJapaneseWord(before, letter))) {
            breakAt_ = i;
            widthAtBreak_ = pen_;
        }
        const float width = text_.looks[i].width * scale_;
        pen_ += width;
        if (!space && width > 0 && style_.wrap && box_.x > 0 && pen_ > box_.x + 0.01f) Wrap(i, width);
    }

    // The line has become too long: ends it where it can end, or before the last letter of a long word.
    void Wrap(size_t last, float width) {
        if (breakAt_ > lineStart_) {
            EndLine(breakAt_, widthAtBreak_);
        } else if (last > lineStart_) {
            result_.brokenWord = true;
            EndLine(last, pen_ - width);
        } else {
            return;
        }
        wrapped_ = true;
        pen_ = 0;
        for (size_t i = lineStart_; i <= last; ++i) pen_ += text_.looks[i].width * scale_;
    }

    void EndLine(size_t end, float width) {
        float size = 0;  // of its largest letter; an empty line is as high as one that would stand there
        for (size_t i = lineStart_; i < end; ++i)
            if (text_.letters[i] != '\n' || i == lineStart_)
                size = std::max(size, text_.looks[i].size * scale_);
        const float height = font_.LineHeight() * size * style_.lineSpacing;
        const float baseLine =
            lines_.empty() ? -font_.Ascent() * size : bottom_ - height + font_.Descent() * size;
        bottom_ = baseLine - font_.Descent() * size;

        const float spare = box_.x - width;
        const bool right =
            style_.align == Align::Right || (style_.align == Align::Left && text_.fromTheRight);
        lines_.push_back({end, right ? spare : style_.align == Align::Left ? 0 : spare / 2, baseLine});
        result_.size.x = std::max(result_.size.x, width);
        lineStart_ = breakAt_ = end;
        pen_ = 0;
    }

    // Whether the line that ends here is a single letter of a language without spaces, or a number without
    // what it counts.
    bool IsLone(size_t end) const {
        if (text_.letters.find_first_not_of(U"0123456789", lineStart_) == end) return true;
        int letters = 0;
        for (size_t i = lineStart_; i < end; ++i) letters += MayBeginLine(text_.letters[i]);
        return letters == 1 && IsEastern(text_.letters[lineStart_]);
    }

    // The text was shaped before it was wrapped, so each glyph now goes to the line of its letter. Within a
    // line the glyphs keep their order, also in a text that runs from the right.
    void PlaceGlyphs() {
        const float spare = box_.y + bottom_;
        const float down = style_.verticalAlign == VerticalAlign::Top      ? 0
                           : style_.verticalAlign == VerticalAlign::Bottom ? spare
                                                                           : spare / 2;
        result_.glyphs.reserve(text_.glyphs.size());
        auto line = lines_.begin();
        for (const ShapedGlyph& glyph : text_.glyphs) {
            while (glyph.letter >= line->end) ++line;
            while (line != lines_.begin() && glyph.letter < (line - 1)->end) --line;
            const Letter& look = text_.looks[glyph.letter];
            const float size = look.size * scale_;
            const Vec2 pen(line->pen, line->baseLine - down + look.rise * scale_);
            result_.glyphs.push_back(
                {glyph.glyph, pen + glyph.offset * size, size, look.bold, look.colored, look.color});
            const bool isBreak = glyph.letter + 1 == line->end && text_.letters[glyph.letter] == ' ';
            if (!isBreak) line->pen += glyph.advance * size;
        }
    }

    const ReadText& text_;
    const TextStyle& style_;
    const Font& font_;
    Vec2 box_;
    float scale_;  // how far the whole text was shrunk
    TextLayout result_;
    std::vector<Line> lines_;
    float pen_ = 0;
    float bottom_ = 0;  // of the lines so far, from the top of the text
    size_t lineStart_ = 0;
    size_t breakAt_ = 0;  // where the line can end: after its last space, or beside an eastern letter
    float widthAtBreak_ = 0;
    bool wrapped_ = false;  // the line goes on with what was too long for the one before
};

}  // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style, Vec2 box) {
    if (!(style.fontSize > 0)) return {};
    const Font& font = style.font ? *style.font : Font::Default();
    const ReadText read(text, style, font);
    TextLayout layout = Setter(read, style, font, box, style.fontSize).Set();
    const auto fits = [&] {
        return layout.size.x <= box.x + 0.01f && layout.size.y <= box.y + 0.01f && !layout.brokenWord &&
               !(layout.loneLetter && layout.fontSize > kSmallestForLoneLetter * style.fontSize);
    };
    float size = style.fontSize;
    while (style.autoSizeMin > 0 && size > style.autoSizeMin && !fits()) {
        size = std::max(size * kSizeStep, style.autoSizeMin);
        layout = Setter(read, style, font, box, size).Set();
    }
    return layout;
}

}  // namespace engine
