#include "engine/text/text_layout.h"

#include <charconv>
#include <optional>

#include "engine/math/color_text.h"
#include "engine/text/font.h"

namespace engine {
namespace {

constexpr float kSizeStep = 0.93f;  // of one try of shrinking to the next

std::optional<float> ReadNumber(std::string_view text, std::string_view unit) {
    if (!text.ends_with(unit)) return std::nullopt;
    text.remove_suffix(unit.size());
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
        return std::nullopt;
    return value;
}

// What the tags say at one place of the text. Each tag has its own pile, since texts close them in any order.
class Tags {
public:
    explicit Tags(float fontSize, float scale) : fontSize_(fontSize), scale_(scale) {}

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
            if (size) return sizes_.push_back(scale_ * std::max(*size, 0.0f)), true;
        } else if (name == "voffset") {
            const std::optional<float> ems = ReadNumber(value, "em"), units = ReadNumber(value, "");
            if (ems) return rises_.push_back(*ems * Size()), true;
            if (units) return rises_.push_back(*units * scale_), true;
        } else if (name == "color") {
            if (const std::optional<Color> color = ReadColor(value)) return colors_.push_back(*color), true;
        }
        return false;
    }

private:
    float fontSize_;
    float scale_;  // how far the whole text was shrunk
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

// Japanese and Chinese have no spaces; a line may end after almost every letter.
bool IsEastern(char32_t letter) {
    return (letter >= 0x3000 && letter < 0x3100) || (letter >= 0x3400 && letter < 0xA000) ||
           (letter >= 0xFF00 && letter < 0xFF61);
}
// Marks and small letters that belong to what stands before them.
bool MayBeginLine(char32_t letter) {
    constexpr std::u32string_view kNever =
        U"、。，．！？：；）」』】・ー々%ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)";
    return kNever.find(letter) == kNever.npos;
}

constexpr size_t kLongestTag = 40;

// Sets the text line by line at one size.
class Setter {
public:
    Setter(const TextStyle& style, Vec2 box, float fontSize)
        : style_(style),
          font_(style.font ? *style.font : Font::Default()),
          box_(box),
          tags_(fontSize, fontSize / style.fontSize) {
        result_.fontSize = fontSize;
    }

    TextLayout Set(std::string_view text) {
        while (!text.empty()) {
            if (text[0] == '<') {
                const size_t end = text.substr(0, kLongestTag).find('>');
                if (end != std::string_view::npos && tags_.Read(text.substr(1, end - 1))) {
                    text.remove_prefix(end + 1);
                    continue;
                }
            }
            const char32_t letter = NextLetter(text);
            if (letter == '\n') {
                EndLine(result_.glyphs.size(), pen_);
            } else if (letter != '\r') {
                Add(letter);
            }
        }
        EndLine(result_.glyphs.size(), pen_);
        AlignVertically();
        return std::move(result_);
    }

private:
    void Add(char32_t letter) {
        const float size = tags_.Size();
        const Glyph& glyph = font_.GlyphOf(letter);
        if (previous_) pen_ += font_.Kerning(*previous_, glyph) * size;
        const bool space = letter == ' ';
        if (space) {
            breakAt_ = result_.glyphs.size() + 1;
            widthAtBreak_ = pen_;
        }
        if (!space && (IsEastern(letter) || IsEastern(before_)) && MayBeginLine(letter)) {
            breakAt_ = result_.glyphs.size();
            widthAtBreak_ = pen_;
        }
        before_ = letter;
        lineSize_ = std::max(lineSize_, size);
        const Color* color = tags_.OwnColor();
        result_.glyphs.push_back(
            {&glyph, {pen_, tags_.Rise()}, size, tags_.Bold(), color != nullptr, color ? *color : kWhite});
        pen_ += (glyph.advance + style_.letterSpacing) * size;
        previous_ = &glyph;
        if (!space && style_.wrap && box_.x > 0 && pen_ > box_.x + 0.01f) Wrap();
    }

    // The line has become too long: ends it at its last space, or before the last letter of a long word.
    void Wrap() {
        const size_t last = result_.glyphs.size() - 1;
        if (breakAt_ > lineStart_) {
            const size_t at = breakAt_;
            EndLine(at, widthAtBreak_);
        } else if (last > lineStart_) {
            brokenWord_ = true;
            EndLine(last, result_.glyphs[last].position.x);
        }
    }

    // Puts the glyphs of the line before `end` in their place; the rest begins the next line.
    void EndLine(size_t end, float width) {
        auto& glyphs = result_.glyphs;
        const float size = lineSize_ > 0 ? lineSize_ : tags_.Size();
        const float height = font_.LineHeight() * size * style_.lineSpacing;
        const float baseLine =
            result_.lines == 0 ? -font_.Ascent() * size : bottom_ - height + font_.Descent() * size;
        bottom_ = baseLine - font_.Descent() * size;

        const float spare = box_.x - width;
        const float shift = style_.align == Align::Left    ? 0
                            : style_.align == Align::Right ? spare
                                                           : spare / 2;
        for (size_t i = lineStart_; i < end; ++i) glyphs[i].position += Vec2(shift, baseLine);

        const float nextStart = end < glyphs.size() ? glyphs[end].position.x : pen_;
        for (size_t i = end; i < glyphs.size(); ++i) glyphs[i].position.x -= nextStart;
        pen_ -= nextStart;
        lineSize_ = 0;
        for (size_t i = end; i < glyphs.size(); ++i) lineSize_ = std::max(lineSize_, glyphs[i].size);
        result_.size.x = std::max(result_.size.x, width);
        ++result_.lines;
        lineStart_ = breakAt_ = end;
        if (end == glyphs.size()) previous_ = nullptr;
    }

    void AlignVertically() {
        result_.size.y = -bottom_;
        result_.brokenWord = brokenWord_;
        const float spare = box_.y - result_.size.y;
        const float shift = style_.verticalAlign == VerticalAlign::Top      ? 0
                            : style_.verticalAlign == VerticalAlign::Bottom ? spare
                                                                            : spare / 2;
        for (TextLayout::Placed& placed : result_.glyphs) placed.position.y -= shift;
    }

    const TextStyle& style_;
    const Font& font_;
    Vec2 box_;
    Tags tags_;
    TextLayout result_;
    const Glyph* previous_ = nullptr;
    char32_t before_ = 0;  // the letter last added
    float pen_ = 0;
    float bottom_ = 0;    // of the lines so far, from the top of the text
    float lineSize_ = 0;  // the greatest font size in the line
    size_t lineStart_ = 0;
    size_t breakAt_ = 0;  // where the line can end: after its last space, or between two eastern letters
    float widthAtBreak_ = 0;
    bool brokenWord_ = false;
};

}  // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style, Vec2 box) {
    if (!(style.fontSize > 0)) return {};
    TextLayout layout = Setter(style, box, style.fontSize).Set(text);
    const auto fits = [&] {
        return layout.size.x <= box.x + 0.01f && layout.size.y <= box.y + 0.01f && !layout.brokenWord;
    };
    float size = style.fontSize;
    while (style.autoSizeMin > 0 && size > style.autoSizeMin && !fits()) {
        size = std::max(size * kSizeStep, style.autoSizeMin);
        layout = Setter(style, box, size).Set(text);
    }
    return layout;
}

}  // namespace engine
