#include "engine/canvas/icon_atlas.h"

#include "engine/render/sprite.h"
#include "engine/render/texture.h"

namespace engine {
namespace {
constexpr int kSide = 2048;
constexpr int kGap = 8;  // so that neighbours do not shine through where icons are drawn small
}  // namespace

IconAtlas& IconAtlas::Shared() {
    static auto* atlas = new IconAtlas;
    return *atlas;
}

IconAtlas::IconAtlas() : texture_(std::make_shared<Texture>(kSide, kSide)), x_(kGap), y_(kGap) {}

std::shared_ptr<Sprite> IconAtlas::Reserve(int width, int height) {
    if (x_ + width + kGap > kSide) {
        x_ = kGap;
        y_ += rowHeight_ + kGap;
        rowHeight_ = 0;
    }
    if (y_ + height + kGap > kSide) return Sprite::Whole(std::make_shared<Texture>(width, height));
    auto sprite = std::make_shared<Sprite>();
    sprite->texture = texture_;
    sprite->area = {float(x_), float(y_), float(width), float(height)};
    x_ += width + kGap;
    rowHeight_ = std::max(rowHeight_, height);
    return sprite;
}

void IconAtlas::Write(const Sprite& sprite, const engine::Picture& picture) {
    sprite.texture->Write(static_cast<int>(sprite.area.x), static_cast<int>(sprite.area.y), picture.width,
                          picture.height, picture.pixels.data());
}

}  // namespace engine
