#include "game/modes/mech/mech_cage.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kStartedEffectTime = 3;               // seconds
constexpr float kHideScale = 0.1f, kHideTime = 0.3f;  // scale, seconds

// The scale at which the sprite is as large as a circle of this radius.
Vec3 CalculateRendererScale(const SpriteRenderer& renderer, float radius) {
    const Vec2 size = renderer.sprite ? renderer.sprite->Size() / renderer.sprite->pixelsPerUnit : Vec2(1);
    return {2 * radius / size.x, 2 * radius / size.y, 1};
}
}  // namespace

// --- the ring

void MechHijackProgressSegment::SetState(MechHijackProgressState state) {
    const auto index = static_cast<size_t>(state);
    if (index >= colors.size()) throw OutOfRangeError("state");
    renderer->color = colors[index];
}

void MechHijackProgressView::OnCreated() {
    for (int i = 0; i < segmentCount; ++i) {
        const Vec3 outwards = Yaw(360 * static_cast<float>(i) / static_cast<float>(segmentCount)) * kForward;
        SceneObject& segment = Instantiate(*segmentPrefab, segmentsParent.Get());
        segment.SetLocalPosition(outwards * radius);
        segment.SetLocalRotation(LookRotation(outwards));
        segments_.push_back(segment.GetComponent<MechHijackProgressSegment>());
        segments_.back()->SetState(MechHijackProgressState::Disabled);
    }
}

void MechHijackProgressView::SetProgress(float progress) {
    const auto lit = static_cast<size_t>(std::ceil(static_cast<float>(segmentCount) * Clamp01(progress)));
    for (size_t i = 0; i < segments_.size(); ++i)
        segments_[i]->SetState(progress >= 1 ? MechHijackProgressState::Completed
                               : i < lit     ? MechHijackProgressState::Enabled
                                             : MechHijackProgressState::Disabled);
}

// --- the zone

void MechHijackArea::OnCreated() {
    startProgressScale_ = startProgressRenderer->Object().LocalScale();
    idleFx->SetActive(true);
}

void MechHijackArea::Init(float radius) {
    idleRenderer->Object().SetLocalScale(CalculateRendererScale(*idleRenderer, radius));
}

void MechHijackArea::SetInteractingWithPlayer(bool isInteracting) { idleFx->SetActive(!isInteracting); }

void MechHijackArea::SetHijackStartProgress(float progress, float radius) {
    startProgressRenderer->Object().SetLocalScale(
        Lerp(startProgressScale_, CalculateRendererScale(*startProgressRenderer, radius), progress));
}

void MechHijackArea::HideAnimated() {
    if (tween::IsRunning(&Object())) return;
    tween::Scale(Object(), kHideScale, kHideTime).SetEase(Ease::OutBack).OnComplete(this, [this] {
        SetActive(false);
    });
}

void MechHijackArea::PlayHijackStartedFx() {
    engine::Destroy(Instantiate(*hijackStartedFxPrefab, &Object()), kStartedEffectTime);
}

void MechHijackArea::SetActive(bool isActive) { Object().SetActive(isActive); }

// --- the cage

void MechCage::OnCreated() { moveRootPlace_ = moveRoot->LocalPosition(); }

void MechCage::SetHijackProgress(float progress) {
    moveRoot->SetLocalPosition(moveRootPlace_ - kUp * (totalMoveDistanceY * progress));
    hijackProgressView->SetProgress(progress);
}

void MechCage::SetLocked(bool isLocked) { lockObstacle->SetActive(isLocked); }

}  // namespace game
