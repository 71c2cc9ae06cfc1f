#include "game/screens/heroes/hero_rotator.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kStandstill = 0.01f;  // degrees a tick
}

void UIHeroRotator::OnEnabled() { ResetRotation(); }

void UIHeroRotator::ResetRotation() {
    StopRotation();
    currentRotation_ = startRotation;
    hero->SetRotation(Yaw(startRotation));
}

void UIHeroRotator::StopRotation() {
    inertia_.Stop();
    targetRotation_ = 0;
    isDragged_ = false;
}

void UIHeroRotator::UpdateCurrentRotation() { currentRotation_ = ToEuler(hero->Rotation()).y; }

void UIHeroRotator::RotateHero(float delta) {
    currentRotation_ = std::fmod(currentRotation_ + delta, 360.0f);
    hero->SetRotation(Yaw(currentRotation_));
}

void UIHeroRotator::OnBeginDrag(const PointerEvent&) {
    if (!canDrag_) return;
    inertia_.Stop();
    isDragged_ = true;
}

void UIHeroRotator::OnDrag(const PointerEvent& event) {
    if (!isDragged_ || !canDrag_) return;
    targetRotation_ = -fullScreenRotation * event.change.x / Input::ScreenSize().x;
    RotateHero(targetRotation_);
}

void UIHeroRotator::OnEndDrag(const PointerEvent&) {
    isDragged_ = false;
    if (canDrag_) inertia_ = StartRoutine(Inertia());
}

Routine UIHeroRotator::Inertia() {
    targetRotation_ = std::clamp(targetRotation_, -maxInertiaRotation, maxInertiaRotation);
    while (std::abs(targetRotation_) > kStandstill) {
        targetRotation_ -= targetRotation_ * fadeInertiaMultiplier;
        RotateHero(targetRotation_);
        co_await NextTick();
    }
    targetRotation_ = 0;
}

}  // namespace game
