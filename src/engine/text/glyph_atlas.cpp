#include "engine/text/glyph_atlas.h"

#include <ft2build.h>
#include FT_MODULE_H

#include "engine/core/log.h"
#include "engine/render/texture.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {
constexpr int kWidth = 1024, kHeight = 2048;
constexpr FT_UInt kReachInPixels = 10;
static_assert(kReachInPixels == GlyphAtlas::kReach * GlyphAtlas::kPixelsPerEm);
}  // namespace

FT_Library FontLibrary() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        FT_UInt reach = kReachInPixels;
        FT_Property_Set(made, "sdf", "spread", &reach);
        return made;
    }();
    return library;
}

GlyphAtlas& GlyphAtlas::Shared() {
    static auto* atlas = new GlyphAtlas;
    return *atlas;
}

GlyphAtlas::GlyphAtlas() : texture_(std::make_unique<Texture>(kWidth, kHeight, Texture::Format::Coverage)) {}
GlyphAtlas::~GlyphAtlas() = default;

const GlyphAtlas::Place& GlyphAtlas::Find(const Glyph& glyph) {
    const auto known = places_.find(&glyph);
    return known != places_.end() ? known->second : places_[&glyph] = Draw(glyph);
}

GlyphAtlas::Place GlyphAtlas::Draw(const Glyph& glyph) {
    if (glyph.ink.width <= 0 || full_) return {};
    const FT_Face face = glyph.font->face_->face;
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(kPixelsPerEm));
    if (FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF) != 0)
        return {};

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    if (x_ + width + 1 > kWidth) {
        x_ = 1;
        y_ += rowHeight_ + 1;
        rowHeight_ = 0;
    }
    if (y_ + height + 1 > kHeight) {
        full_ = true;
        Log::Error("the texts use more different letters than the atlas of letters can hold");
        return {};
    }
    texture_->Write(x_, y_, width, height, bitmap.buffer);
    const Place place{
        {face->glyph->bitmap_left / kPixelsPerEm, (face->glyph->bitmap_top - height) / kPixelsPerEm,
         width / kPixelsPerEm, height / kPixelsPerEm},
        {x_ / float(kWidth), y_ / float(kHeight), width / float(kWidth), height / float(kHeight)}};
    x_ += width + 1;
    rowHeight_ = std::max(rowHeight_, height);
    return place;
}

}  // namespace engine
