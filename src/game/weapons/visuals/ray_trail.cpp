#include "game/weapons/visuals/ray_trail.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"

namespace game {
namespace {
constexpr float kShortestFade = 0.01f;  // seconds; a shorter fade time counts as 0
constexpr float kLengthPart = 0.95f;    // fraction of the distance, so that the ray ends within the target
constexpr Vec3 kUpAhead{90, 0, 0};      // turns the trail's up axis forward, in degrees
}  // namespace

void RayTrailRenderer::Init() {
    if (!horizontalPart) return;
    alpha0_ = horizontalPart->color.a;
    if (verticalPart) verticalPart->color = horizontalPart->color;
    SetAlpha(0);
}

Color RayTrailRenderer::GetColor() const { return horizontalPart ? horizontalPart->color : kClear; }

void RayTrailRenderer::SetColor(Color color) {
    alpha0_ = color.a;
    for (const auto& part : {horizontalPart, verticalPart})
        if (part) part->color = color;
    SetAlpha(color.a);
}

void RayTrailRenderer::SetAlpha(float alpha) {
    for (const auto& part : {horizontalPart, verticalPart}) {
        if (!part) continue;
        part->color.a = alpha;
        part->SetEnabled(alpha > 0);  // otherwise the next ray would be drawn gliding over from this one
    }
}

void RayTrailRenderer::DrawTrail(Vec3 start, Vec3 end, float fadeTime) {
    if (!enabled || !trail) return;
    trail->SetPose({start, LookRotation(end - start) * FromEuler(kUpAhead)});
    const Vec3 local = trail->LocalScale();
    const float parentScale = local.y != 0 ? trail->WorldScale().y / local.y : 0;
    const float length = parentScale != 0 ? glm::distance(start, end) / parentScale * kLengthPart : 0;
    trail->SetLocalScale({local.x, std::max(length, 0.001f), local.z});
    if (fadeTime > kShortestFade) AnimateTrail(alpha0_, 0, fadeTime);
}

void RayTrailRenderer::AnimateTrail(float alphaStart, float alphaEnd, float duration) {
    if (!enabled || !horizontalPart) return;
    SetAlpha(alphaStart);
    tween::Kill(horizontalPart.Get());
    tween::Value(horizontalPart.Get(), alphaStart, alphaEnd, duration,
                 [parts = *this](float alpha) mutable { parts.SetAlpha(alpha); });
}

}  // namespace game
