#include "game/core/look/floor_patterns.h"

#include <map>

#include "engine/render/texture.h"
#include "game/base/game.h"

namespace game {
namespace {
constexpr int kPixels = 256;  // along each side
constexpr float kSize = 4;    // metres

// A random number in [0, 1) for each piece of the floor, always the same.
float Grain(int a, int b) {
    uint32_t n = static_cast<uint32_t>(a) * 374761393u + static_cast<uint32_t>(b) * 668265263u + 77u;
    n = (n ^ (n >> 13)) * 1274126177u;
    return static_cast<float>((n ^ (n >> 16)) & 0xffff) / 65536.0f;
}

// 0 in the joint between two pieces, 1 on them; `place` runs from 0 to `length` over a piece.
float OffJoint(float place, float length, float width) {
    return std::clamp(std::min(place, length - place) / width, 0.0f, 1.0f);
}

// Each of the functions below returns the brightness of a pattern at a place in metres. The pattern repeats
// after kSize.
float Planks(float x, float z) {
    constexpr float kWidth = 0.5f, kLength = 2;
    const int row = static_cast<int>(x / kWidth);
    const float along = z + (row % 2 ? kLength / 2 : 0) + (row % 4 > 1 ? kLength / 4 : 0);
    const int number = static_cast<int>(along / kLength) % 2;
    const float joint = OffJoint(x - static_cast<float>(row) * kWidth, kWidth, 0.03f) *
                        OffJoint(std::fmod(along, kLength), kLength, 0.03f);
    return Lerp(0.8f, 0.93f + 0.07f * Grain(row, number), joint);
}

float Tiles(float x, float z) {
    const int column = static_cast<int>(x), row = static_cast<int>(z);
    const float joint =
        OffJoint(x - static_cast<float>(column), 1, 0.03f) * OffJoint(z - static_cast<float>(row), 1, 0.03f);
    const float tone = ((column + row) % 2 ? 0.93f : 0.97f) + 0.03f * Grain(column, row);
    return Lerp(0.84f, tone, joint);
}

float Plates(float x, float z) {
    constexpr float kWidth = 2, kLength = 2;
    const int column = static_cast<int>(x / kWidth);
    const float along = std::fmod(z + (column ? kLength / 2 : 0), kSize);
    const float px = x - static_cast<float>(column) * kWidth, pz = std::fmod(along, kLength);
    const float joint = OffJoint(px, kWidth, 0.035f) * OffJoint(pz, kLength, 0.035f);
    const Vec2 rivet{std::min(px, kWidth - px) - 0.16f, std::min(pz, kLength - pz) - 0.16f};
    const float tone = 0.93f + 0.07f * Grain(column, static_cast<int>(along / kLength));
    return Lerp(0.74f, glm::length(rivet) < 0.045f ? tone - 0.14f : tone, joint);
}

float Windows(float x, float y) {
    const Vec2 place = Vec2(std::fmod(x, 2.0f), std::fmod(y, 2.0f)) - Vec2(1);
    const Vec2 edge = Vec2(0.5f, 0.55f) - glm::abs(place);
    if (std::min(edge.x, edge.y) < 0) return 0.62f;
    const bool frame = std::min(edge.x, edge.y) < 0.08f || std::abs(place.x) < 0.04f;
    return frame ? 0.8f : 0.95f + 0.05f * place.y;
}

std::shared_ptr<Texture> Draw(float (*pattern)(float, float)) {
    Picture picture(kPixels, kPixels);
    for (int y = 0; y < kPixels; ++y) {
        for (int x = 0; x < kPixels; ++x) {
            const float metres = kSize / kPixels;
            const float light =
                pattern((static_cast<float>(x) + 0.5f) * metres, (static_cast<float>(y) + 0.5f) * metres);
            std::fill_n(picture.At(x, y), 3, static_cast<uint8_t>(light * 255));
            picture.At(x, y)[3] = 255;
        }
    }
    auto texture = std::make_shared<Texture>(std::move(picture));
    texture->SetWrap(Texture::Wrap::Repeat);
    return texture;
}
}  // namespace

std::shared_ptr<Texture> FloorPattern(const std::string& name) {
    static const std::map<std::string, std::shared_ptr<Texture>> patterns = {{"planks", Draw(Planks)},
                                                                             {"tiles", Draw(Tiles)},
                                                                             {"plates", Draw(Plates)},
                                                                             {"windows", Draw(Windows)}};
    const auto found = patterns.find(name);
    return found == patterns.end() ? nullptr : found->second;
}

}  // namespace game
