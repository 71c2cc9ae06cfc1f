#include "game/feel/blood_stains.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/tweens/object_tweens.h"

namespace game {

void BloodStains::OnStarted() {
    for (const Ref<SpriteRenderer>& stain : blood) stain->Object().SetActive(false);
    StartRoutine(Appear());
}

Routine BloodStains::Appear() {
    constexpr float kPause = 0.2f, kGrowth = 0.4f;  // seconds
    co_await NextTick();
    for (const Ref<SpriteRenderer>& stain : blood) {
        SceneObject& object = stain->Object();
        const Vec3 size = object.LocalScale();
        object.SetActive(true);
        object.SetLocalScale(0);
        tween::Scale(object, size, kGrowth);
        tween::Value(stain.Get(), 0.0f, 1, kGrowth, [stain](float alpha) { stain->color.a = alpha; });
        co_await Seconds(kPause);
    }
}

}  // namespace game
