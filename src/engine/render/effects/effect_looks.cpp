#include "engine/render/effects/effect_looks.h"

#include <algorithm>
#include <cmath>

#include "engine/render/material.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

// `alpha` says how opaque the texture is at a point, whose x and y run from -1 to 1.
template <typename Function>
std::shared_ptr<Texture> Make(int size, Function alpha) {
    Picture picture(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const Vec2 place = (Vec2(x, y) + 0.5f) * (2.0f / static_cast<float>(size)) - 1.0f;
            uint8_t* pixel = picture.At(x, y);
            pixel[0] = pixel[1] = pixel[2] = 255;
            pixel[3] = static_cast<uint8_t>(Clamp01(alpha(place)) * 255 + 0.5f);
        }
    return std::make_shared<Texture>(std::move(picture));
}

// 1 inside an edge and 0 outside, smooth over about a pixel.
float Inside(float distance, int size) { return Clamp01(0.5f - distance * static_cast<float>(size) * 0.4f); }

}  // namespace

std::shared_ptr<Texture> DiscTexture() {
    static const auto texture = Make(64, [](Vec2 p) { return Inside(glm::length(p) - 0.92f, 64); });
    return texture;
}

std::shared_ptr<Texture> GlowTexture() {
    static const auto texture = Make(64, [](Vec2 p) {
        const float left = std::max(1 - glm::length(p), 0.0f);
        return left * left;
    });
    return texture;
}

std::shared_ptr<Texture> PuffTexture() {
    static const auto texture = Make(64, [](Vec2 p) {
        // Round clouds that flow into one another.
        constexpr Vec3 kClouds[] = {{0, 0.05f, 0.55f},     {-0.42f, 0.1f, 0.36f},  {0.42f, 0.15f, 0.34f},
                                    {-0.2f, -0.4f, 0.38f}, {0.28f, -0.36f, 0.36f}, {0.05f, 0.45f, 0.36f}};
        float firm = 0;
        for (const Vec3& cloud : kClouds) {
            const float distance = glm::length(p - Vec2(cloud)) / cloud.z;
            firm += std::exp(-2.2f * distance * distance);
        }
        return Clamp01((firm - 0.28f) * 2.4f) * 0.9f;
    });
    return texture;
}

std::shared_ptr<Texture> RingTexture() {
    static const auto texture =
        Make(128, [](Vec2 p) { return Inside(std::abs(glm::length(p) - 0.86f) - 0.09f, 128); });
    return texture;
}

std::shared_ptr<Texture> StarTexture() {
    static const auto texture = Make(64, [](Vec2 p) {
        const Vec2 way = glm::abs(p);
        const float rays = std::sqrt(way.x) + std::sqrt(way.y);
        return Clamp01((1 - rays) * 3) + 0.6f * std::max(0.35f - glm::length(p), 0.0f);
    });
    return texture;
}

const std::shared_ptr<Material>& PlainEffectMaterial() {
    static const auto material = std::make_shared<Material>("unlit_transparent");
    return material;
}

}  // namespace engine
