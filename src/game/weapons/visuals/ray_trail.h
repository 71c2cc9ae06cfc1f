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
    Ref<SceneObject> trail;  // one unit long along its up
    Ref<SpriteRenderer> horizontalPart, verticalPart;

    void Init();  // hides it
    Color GetColor() const;
    void SetColor(Color color);
    // Lays it from one place to the other. Without a fade time it stays as bright as it is.
    void DrawTrail(Vec3 start, Vec3 end, float fadeTime);
    void AnimateTrail(float alphaStart, float alphaEnd, float duration);

private:
    void SetAlpha(float alpha);

    float alpha0_ = 1;  // when it is there in full
};

}  // namespace game
