#include "templates/core/effects/particle_paint.h"

#include "engine/render/effects/effect_looks.h"
#include "engine/render/material.h"

namespace game {
namespace {
std::shared_ptr<Material> Wearing(const std::shared_ptr<Texture>& texture) {
    auto material = std::make_shared<Material>("unlit_transparent");
    material->SetTexture("_MainTex", texture);
    return material;
}
}  // namespace

const std::shared_ptr<Material>& StarPaint() {
    static const auto material = Wearing(StarTexture());
    return material;
}
const std::shared_ptr<Material>& RingPaint() {
    static const auto material = Wearing(RingTexture());
    return material;
}
const std::shared_ptr<Material>& GlowPaint() {
    static const auto material = Wearing(GlowTexture());
    return material;
}
const std::shared_ptr<Material>& PuffPaint() {
    static const auto material = Wearing(PuffTexture());
    return material;
}

Gradient FadesAfter(float part) { return {{0, kWhite}, {part, kWhite}, {1, kWhite.WithAlpha(0)}}; }

}  // namespace game
