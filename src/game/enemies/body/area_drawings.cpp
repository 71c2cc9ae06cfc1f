#include "game/enemies/body/area_drawings.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/mesh_utils.h"

namespace game {

void RadiusDrawer::SetRadius(float radius) {
    constexpr int kSides = 80;
    constexpr float kWidth = 0.5f;
    MeshRenderer& renderer = *GetComponent<MeshRenderer>();
    renderer.SetEnabled(true);
    renderer.SetMesh(MeshUtils::GetSimpleRing(4 * radius - kWidth, 4 * radius, kSides));
}

void RadiusDrawer::OnLateFrame() { Object().SetRotation(kNoRotation); }

// --- where an enemy will land

void SpriteAreaVisualisation::OnCreated() {
    renderer_ = GetComponent<SpriteRenderer>();
    colorAlpha_ = renderer_->color.a;
}

void SpriteAreaVisualisation::OnStarted() {
    if (!asked_) SetEnabled(false);
}
void SpriteAreaVisualisation::OnEnabled() { renderer_->SetEnabled(true); }
void SpriteAreaVisualisation::OnDisabled() { renderer_->SetEnabled(false); }

void SpriteAreaVisualisation::SetAlpha(float alpha) { renderer_->color.a = alpha; }

void SpriteAreaVisualisation::RotateToTarget(Vec3 way) {
    Object().SetRotation(FromEuler({90, YawAlong(ToXZ(way)), 0}));
}

void SpriteAreaVisualisation::Show(Vec3 start, Vec3 finish, float time) {
    constexpr Vec3 kOverFloor = kUp * 0.1f;
    asked_ = true;
    finish += kOverFloor + Normalized(finish - start) * (width_ / 2);
    start += kOverFloor;
    SceneObject& strip = Object();
    tween::Kill(&strip);
    tween::Kill(this);
    strip.SetParent(nullptr);
    RotateToTarget(finish - start);
    strip.SetPosition(start + kOverFloor);
    strip.SetLocalScale({width_, 0, 1});
    tween::Move(strip, (start + finish) * 0.5f, time);
    tween::Scale(strip, tween::Axis::Y, glm::length(finish - start), time);
    tween::Value(this, 0.0f, colorAlpha_, time / 2, [this](float alpha) { SetAlpha(alpha); });
}

void SpriteAreaVisualisation::Fade(float time) {
    tween::Kill(this);
    tween::Value(this, renderer_->color.a, 0, time, [this](float alpha) { SetAlpha(alpha); });
}

}  // namespace game
