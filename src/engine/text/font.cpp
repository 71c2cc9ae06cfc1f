#include "engine/text/font.h"

#include <raqm.h>

#include <map>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {

// A font within the program, so that there are letters even if the font files are missing.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wc23-extensions"
constexpr unsigned char kBuiltInFont[] = {
#embed "fallback_font.ttf"
};
#pragma clang diagnostic pop

constexpr const char* kGameFont = "Nunito-Black.ttf";
const Font* gameFont = nullptr;

// Whether the letter joins, changes or moves beside others, as in Arabic and the scripts of India.
bool NeedsShaping(char32_t letter) { return letter >= 0x0590 && letter < 0x1100; }
// Invisible characters, such as the zero-width joiner, which say how the letters beside them join.
bool IsGuide(char32_t letter) { return letter >= 0x200B && letter < 0x2010; }

}  // namespace

Font::Font(std::unique_ptr<Face> face) : face_(std::move(face)) {
    FT_Set_Pixel_Sizes(face_->face, 0, kFacePixels);
    const FT_FaceRec& data = *face_->face;
    const float em = data.units_per_EM;
    ascent_ = data.ascender / em;
    descent_ = -data.descender / em;
    lineHeight_ = data.height / em;
    capHeight_ = GlyphOf('H').ink.height;
}

Font::~Font() = default;

const Font& Font::BuiltIn() {
    static const Font* font = [] {
        auto face = std::make_unique<Face>();
        FT_New_Memory_Face(FontLibrary(), kBuiltInFont, sizeof kBuiltInFont, 0, &face->face);
        return new Font(std::move(face));
    }();
    return *font;
}

const Font& Font::Get(const std::string& file, const std::string& more) {
    static auto* fonts = new std::map<std::pair<std::string, std::string>, std::unique_ptr<Font>>;
    const std::pair name(file, more);
    const auto known = fonts->find(name);
    if (known != fonts->end()) return known->second ? *known->second : BuiltIn();

    auto face = std::make_unique<Face>();
    const std::string path = ContentFile("fonts/" + file).string();
    const FT_Error error = FT_New_Face(FontLibrary(), path.c_str(), 0, &face->face);
    if (error || !FT_IS_SCALABLE(face->face)) {
        Log::Error(path +
                   (error == FT_Err_Cannot_Open_Resource ? ": this font is missing"
                                                         : ": expected a font with outlines") +
                   "; texts use the built-in letters instead");
        (*fonts)[name] = nullptr;
        return BuiltIn();
    }
    Font& font = *((*fonts)[name] = std::unique_ptr<Font>(new Font(std::move(face))));
    if (!more.empty()) font.more_ = &Get(more);
    return font;
}

const Font& Font::Default() {
    if (!gameFont) gameFont = &Get(kGameFont);
    return *gameFont;
}

void Font::AddToDefault(const std::string& more) { gameFont = &Get(kGameFont, more); }

const Glyph& Font::GlyphOf(char32_t letter) const {
    const Glyph*& glyph = letters_[letter];
    if (!glyph) {
        const uint32_t index = FT_Get_Char_Index(face_->face, letter);
        glyph = index == 0 && this != &BuiltIn() ? &Next().GlyphOf(letter) : &GlyphAt(index);
    }
    return *glyph;
}

const Glyph& Font::GlyphAt(uint32_t index) const {
    const auto [known, isNew] = glyphs_.try_emplace(index, Glyph{this, index});
    Glyph& glyph = known->second;
    if (isNew && FT_Load_Glyph(face_->face, index, FT_LOAD_NO_SCALE) == 0) {
        const FT_Glyph_Metrics& metrics = face_->face->glyph->metrics;
        const float em = face_->face->units_per_EM;
        glyph.advance = metrics.horiAdvance / em;
        glyph.ink = {metrics.horiBearingX / em, (metrics.horiBearingY - metrics.height) / em,
                     metrics.width / em, metrics.height / em};
    }
    return glyph;
}

// FreeType reads kerning only from a font's "kern" table. A font file without it needs the table added, as
// was done for the game's own font.
float Font::Kerning(const Glyph& left, const Glyph& right) const {
    if (left.font != this || right.font != this) return 0;
    FT_Vector shift{};
    FT_Get_Kerning(face_->face, left.index, right.index, FT_KERNING_UNSCALED, &shift);
    return static_cast<float>(shift.x) / face_->face->units_per_EM;
}

void Font::Shape(std::u32string_view line, bool fromTheRight, std::vector<ShapedGlyph>& glyphs) const {
    if (std::ranges::none_of(line, NeedsShaping)) {
        for (size_t i = 0; i < line.size(); ++i) {
            const Glyph& glyph = GlyphOf(line[i]);
            if (i > 0) glyphs.back().advance += Kerning(*glyphs.back().glyph, glyph);
            glyphs.push_back({&glyph, i, Vec2(0), glyph.advance});
        }
        return;
    }

    const std::unique_ptr<raqm_t, decltype(&raqm_destroy)> work(raqm_create(), raqm_destroy);
    raqm_set_text(work.get(), reinterpret_cast<const uint32_t*>(line.data()), line.size());
    raqm_set_par_direction(work.get(), fromTheRight ? RAQM_DIRECTION_RTL : RAQM_DIRECTION_LTR);
    raqm_set_freetype_load_flags(work.get(), FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
    std::vector<const Font*> fonts;
    for (size_t from = 0, i = 0; i < line.size(); from = i) {
        const Font* font = GlyphOf(line[i]).font;
        for (++i; i < line.size() && (IsGuide(line[i]) || GlyphOf(line[i]).font == font); ++i) {
        }
        raqm_set_freetype_face_range(work.get(), font->face_->face, from, i - from);
        fonts.push_back(font);
    }
    if (!raqm_layout(work.get())) throw Error("a text cannot be shaped");  // only when memory runs out

    size_t count = 0;
    const raqm_glyph_t* shaped = raqm_get_glyphs(work.get(), &count);
    constexpr float kUnit = 1 / (64.0f * kFacePixels);
    for (const raqm_glyph_t& glyph : std::span(shaped, count)) {
        const auto drawsIt = [&](const Font* font) { return font->face_->face == glyph.ftface; };
        glyphs.push_back({&(*std::ranges::find_if(fonts, drawsIt))->GlyphAt(glyph.index), glyph.cluster,
                          Vec2(glyph.x_offset, glyph.y_offset) * kUnit, glyph.x_advance * kUnit});
    }
}

}  // namespace engine
