#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class SceneObject;
class SpriteRenderer;
}  // namespace engine

namespace game {

// A ray of light from a weapon's muzzle: two crossed strips, stretched to its length.
struct RayTrailRenderer {
    bool enabled = true;
    Ref<SceneObject> trail;  // one metre long along its up axis, at scale 1
    Ref<SpriteRenderer> horizontalPart, verticalPart;

    void Init();  // hides the ray
    Color GetColor() const;
    void SetColor(Color color);
    // Draws the ray from one place to the other. With a fade time of 0 it stays as bright as it is.
    void DrawTrail(Vec3 start, Vec3 end, float fadeTime);
    void AnimateTrail(float alphaStart, float alphaEnd, float duration);

private:
    void SetAlpha(float alpha);

    float alpha0_ = 1;  // alpha of the full ray
};

}  // namespace game
