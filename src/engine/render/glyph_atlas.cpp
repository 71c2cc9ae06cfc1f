#include "engine/render/glyph_atlas.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

#include "engine/core/log.h"
#include "engine/render/texture.h"
#include "engine/text/font_face.h"
#include "engine/text/text_layout.h"

namespace engine {
namespace {
constexpr int kWidth = 2048, kHeight = 2048;  // enough for every letter of the Chinese texts
constexpr int kReachInPixels = 10;
static_assert(kReachInPixels == GlyphAtlas::kReach * GlyphAtlas::kPixelsPerEm);
constexpr int kFiner = 5;  // letters are drawn this many times larger, to measure their distances
constexpr float kFinePerEm = GlyphAtlas::kPixelsPerEm * kFiner;
static_assert(kFinePerEm == kFacePixels);

struct Distances {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
};

// The letter as the atlas holds it: how far each pixel is from the letter's edge, with the reach as a margin
// on every side. `fine` is the letter kFiner times larger, without that margin.
Distances Measure(const FT_Bitmap& fine) {
    constexpr int kReach = kReachInPixels * kFiner;
    const int fineWidth = static_cast<int>(fine.width) + kReach * 2;
    const int fineHeight = static_cast<int>(fine.rows) + kReach * 2;
    std::vector<uint8_t> inside(static_cast<size_t>(fineWidth) * fineHeight);
    for (unsigned y = 0; y < fine.rows; ++y)
        for (unsigned x = 0; x < fine.width; ++x)
            inside[(y + kReach) * fineWidth + x + kReach] =
                fine.buffer[static_cast<int>(y) * fine.pitch + x] > 127;

    // How far it is along each row to where the letter begins or ends.
    std::vector<uint8_t> along(inside.size());
    for (int y = 0; y < fineHeight; ++y) {
        const size_t row = static_cast<size_t>(y) * fineWidth;
        const auto sweep = [&](int x, int step) {
            for (int way = kReach; x >= 0 && x < fineWidth; x += step) {
                const uint8_t before = x - step < 0 || x - step >= fineWidth ? 0 : inside[row + x - step];
                way = inside[row + x] != before ? 1 : std::min(way + 1, kReach);
                uint8_t& nearest = along[row + x];
                nearest = nearest == 0 ? way : std::min<int>(nearest, way);
            }
        };
        sweep(0, 1);
        sweep(fineWidth - 1, -1);
    }

    Distances result{fineWidth / kFiner, fineHeight / kFiner, {}};
    result.pixels.reserve(static_cast<size_t>(result.width) * result.height);
    for (int y = kFiner / 2; y < result.height * kFiner; y += kFiner) {
        for (int x = kFiner / 2; x < result.width * kFiner; x += kFiner) {
            const uint8_t here = inside[static_cast<size_t>(y) * fineWidth + x];
            int nearest = kReach * kReach;
            for (int away = 0; away * away < nearest; ++away) {
                for (const int row : {y - away, y + away}) {
                    if (row < 0 || row >= fineHeight) continue;
                    const size_t at = static_cast<size_t>(row) * fineWidth + x;
                    const int across = inside[at] == here ? along[at] : 0;
                    nearest = std::min(nearest, across * across + away * away);
                }
            }
            const float distance = (std::sqrt(static_cast<float>(nearest)) - 0.5f) / kReach;
            result.pixels.push_back(static_cast<uint8_t>(127.5f + 127.5f * (here ? distance : -distance)));
        }
    }
    return result;
}

// The x halfway between two letters that stand side by side; nothing for others, such as an accent and the
// letter below it.
std::optional<float> GapBetween(const TextLayout::Placed& left, const TextLayout::Placed& right) {
    const Rect &a = left.glyph->ink, &b = right.glyph->ink;
    const float end = left.position.x + (a.x + a.width) * left.size;
    const float begin = right.position.x + b.x * right.size;
    const bool besides = left.position.y == right.position.y && a.width > 0 && b.width > 0 &&
                         left.position.x + a.Center().x * left.size < begin &&
                         end < right.position.x + b.Center().x * right.size;
    if (!besides) return {};
    return (end + begin) / 2;
}

}  // namespace

FT_Library FontLibrary() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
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

GlyphAtlas::Place GlyphAtlas::OwnPart(const TextLayout& layout, size_t letter) {
    const TextLayout::Placed& placed = layout.glyphs[letter];
    Place own = Find(*placed.glyph);
    if (own.part.width <= 0) return own;
    const float start = own.box.x, perUnit = own.part.width / own.box.width;
    float from = start, to = start + own.box.width;
    if (letter > 0)
        if (const auto gap = GapBetween(layout.glyphs[letter - 1], placed))
            from = std::clamp((*gap - placed.position.x) / placed.size, from, to);
    if (letter + 1 < layout.glyphs.size())
        if (const auto gap = GapBetween(placed, layout.glyphs[letter + 1]))
            to = std::clamp((*gap - placed.position.x) / placed.size, from, to);
    own.part = {own.part.x + (from - start) * perUnit, own.part.y, (to - from) * perUnit, own.part.height};
    own.box = {from, own.box.y, to - from, own.box.height};
    return own;
}

GlyphAtlas::Place GlyphAtlas::Draw(const Glyph& glyph) {
    if (glyph.ink.width <= 0 || full_) return {};
    const FT_Face face = glyph.font->face_->face;
    if (FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0)
        return {};

    const auto [width, height, pixels] = Measure(face->glyph->bitmap);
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
    texture_->Write(x_, y_, width, height, pixels.data());
    const Rect box{face->glyph->bitmap_left / kFinePerEm - kReach,
                   face->glyph->bitmap_top / kFinePerEm + kReach - height / kPixelsPerEm,
                   width / kPixelsPerEm, height / kPixelsPerEm};
    const Rect part{x_ / float(kWidth), y_ / float(kHeight), width / float(kWidth), height / float(kHeight)};
    x_ += width + 1;
    rowHeight_ = std::max(rowHeight_, height);
    return {box, part};
}

}  // namespace engine
