#include "templates/widgets/vignette.h"

#include "engine/render/texture.h"
#include "game/base/game.h"

namespace game {
namespace {
constexpr int kPixels = 64;
// Distances from the middle at which the white begins and is full; the screen's edges are at 1.
constexpr float kClearTo = 0.68f, kFullFrom = 1.6f;
}  // namespace

std::shared_ptr<Sprite> Vignette() {
    static const std::shared_ptr<Sprite> vignette = [] {
        Picture picture(kPixels, kPixels);
        for (int y = 0; y < kPixels; ++y) {
            for (int x = 0; x < kPixels; ++x) {
                const Vec2 out = (Vec2(x, y) + 0.5f) / (kPixels / 2.0f) - 1.0f;
                const float part = Clamp01((glm::length(out) - kClearTo) / (kFullFrom - kClearTo));
                uint8_t* pixel = picture.At(x, y);
                pixel[0] = pixel[1] = pixel[2] = 255;
                pixel[3] = static_cast<uint8_t>(part * part * (3 - 2 * part) * 255);
            }
        }
        return Sprite::Whole(std::make_shared<Texture>(std::move(picture)));
    }();
    return vignette;
}

}  // namespace game
