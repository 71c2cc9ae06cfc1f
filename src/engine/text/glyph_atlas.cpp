#include "engine/text/glyph_atlas.h"

#include <ft2build.h>
#include FT_MODULE_H

#include <vector>

#include "engine/core/log.h"
#include "engine/render/texture.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {
constexpr int kWidth = 1024, kHeight = 2048;
constexpr int kReachInPixels = 10;
static_assert(kReachInPixels == GlyphAtlas::kReach * GlyphAtlas::kPixelsPerEm);
constexpr int kFiner = 3;  // letters are drawn so much larger before their distances are taken

std::vector<uint8_t> Shrink(const FT_Bitmap& fine, int width, int height) {
    std::vector<uint8_t> pixels(static_cast<size_t>(width) * height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            int sum = 0;
            for (int row = 0; row < kFiner; ++row)
                for (int column = 0; column < kFiner; ++column)
                    sum += fine.buffer[(y * kFiner + row) * fine.pitch + x * kFiner + column];
            pixels[static_cast<size_t>(y) * width + x] = static_cast<uint8_t>(sum / (kFiner * kFiner));
        }
    }
    return pixels;
}
}  // namespace

FT_Library FontLibrary() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        FT_UInt reach = kReachInPixels * kFiner;
        FT_Property_Set(made, "bsdf", "spread", &reach);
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
    constexpr float kFinePerEm = kPixelsPerEm * kFiner;
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(kFinePerEm));
    // By way of a plain bitmap, since the strokes of a letter may cross.
    if (FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0 ||
        FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF) != 0)
        return {};

    const FT_Bitmap& fine = face->glyph->bitmap;
    const int width = static_cast<int>(fine.width) / kFiner, height = static_cast<int>(fine.rows) / kFiner;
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
    texture_->Write(x_, y_, width, height, Shrink(fine, width, height).data());
    const Rect box{face->glyph->bitmap_left / kFinePerEm,
                   (face->glyph->bitmap_top - height * kFiner) / kFinePerEm, width / kPixelsPerEm,
                   height / kPixelsPerEm};
    const Rect part{x_ / float(kWidth), y_ / float(kHeight), width / float(kWidth), height / float(kHeight)};
    x_ += width + 1;
    rowHeight_ = std::max(rowHeight_, height);
    return {box, part};
}

}  // namespace engine
