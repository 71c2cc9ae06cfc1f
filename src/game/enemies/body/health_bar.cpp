#include "game/enemies/body/health_bar.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kFadeSeconds = 0.3f;
}

void HealthBar::OnCreated() {
    fadeTargets_ = {background, fill, glow};
    fadeTargets_.insert(fadeTargets_.end(), visualSprites.begin(), visualSprites.end());
    ShowRange(*fill, 0, currentHealth_);
}

void HealthBar::OnEnabled() {
    SetActive(true);
    glow->color = kWhite.WithAlpha(0);
}

void HealthBar::OnDisabled() { SetActive(false); }

void HealthBar::SetActive(bool active) {
    for (const Ref<SpriteRenderer>& strip : {background, fill, glow}) strip->Object().SetActive(active);
}

void HealthBar::ShowRange(SpriteRenderer& strip, float from, float to) const {
    SceneObject& object = strip.Object();
    object.SetLocalPosition(SetX(object.LocalPosition(), ((from + to) / 2 - 0.5f) * width));
    object.SetLocalScale(SetX(object.LocalScale(), std::max(to - from, 0.0f) * width));
}

void HealthBar::SetHealth(float health) {
    const float now = std::max(health, 0.0f);
    ShowRange(*fill, 0, now);
    ShowRange(*glow, now, currentHealth_);
    glow->color = kWhite;
    tween::Value(&glow->Object(), currentHealth_, now, animTime, [this, now](float end) {
        if (glow) ShowRange(*glow, now, end);
    }).OnComplete(this, [this] { glow->color = kWhite.WithAlpha(0); });
    currentHealth_ = now;
}

void HealthBar::Appear() {
    TweenFade(1);
    IsActive = true;
}

void HealthBar::Disappear() {
    TweenFade(0);
    IsActive = false;
}

void HealthBar::TweenFade(float endValue) {
    tween::Kill(this);
    for (const Ref<SpriteRenderer>& target : fadeTargets_) {
        if (!target) continue;
        SpriteRenderer& sprite = *target;
        tween::To(
            &sprite.Object(), [&sprite] { return sprite.color.a; },
            [&sprite](float alpha) { sprite.color.a = alpha; }, endValue, kFadeSeconds)
            .SetId(this);
    }
}

}  // namespace game
