#include "engine/text/font.h"

#include <map>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {

// Letters that are always there, whatever became of the files.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wc23-extensions"
constexpr unsigned char kBuiltInFont[] = {
#embed "fallback_font.ttf"
};
#pragma clang diagnostic pop

constexpr const char* kGameFont = "Nunito-Black.ttf";
const Font* gameFont = nullptr;

}  // namespace

Font::Font(std::unique_ptr<Face> face) : face_(std::move(face)) {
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

void Font::SetDefault(const std::string& file) { gameFont = &Get(file); }
void Font::AddToDefault(const std::string& more) { gameFont = &Get(kGameFont, more); }

const Glyph& Font::GlyphOf(char32_t letter) const {
    const auto known = glyphs_.find(letter);
    if (known != glyphs_.end()) return known->second;

    const uint32_t index = FT_Get_Char_Index(face_->face, letter);
    if (index == 0 && this != &BuiltIn()) return glyphs_[letter] = Next().GlyphOf(letter);

    Glyph glyph{this, index};
    if (FT_Load_Glyph(face_->face, index, FT_LOAD_NO_SCALE) == 0) {
        const FT_Glyph_Metrics& metrics = face_->face->glyph->metrics;
        const float em = face_->face->units_per_EM;
        glyph.advance = metrics.horiAdvance / em;
        glyph.ink = {metrics.horiBearingX / em, (metrics.horiBearingY - metrics.height) / em,
                     metrics.width / em, metrics.height / em};
    }
    return glyphs_[letter] = glyph;
}

// FreeType knows the pairs of a font's "kern" table alone; a font that keeps them elsewhere needs that one
// added, as the game's own did.
float Font::Kerning(const Glyph& left, const Glyph& right) const {
    if (left.font != this || right.font != this) return 0;
    FT_Vector shift{};
    FT_Get_Kerning(face_->face, left.index, right.index, FT_KERNING_UNSCALED, &shift);
    return static_cast<float>(shift.x) / face_->face->units_per_EM;
}

}  // namespace engine
