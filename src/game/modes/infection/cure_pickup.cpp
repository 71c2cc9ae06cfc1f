#include "game/modes/infection/cure_pickup.h"

#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/level_content/props/carry_position.h"
#include "game/modes/infection/cure_on_character.h"

namespace game {
namespace {
constexpr float kTurnTime = 3;  // seconds of a whole turn
constexpr float kStraightenTime = 0.5f, kDropTime = 1, kHideTime = 1;
constexpr float kDropDistance = 1;  // metres
}  // namespace

void CurePickup::OnStarted() {
    startPosition_ = Object().Position();
    startCureRotation_ = cureTransform->LocalRotation();
    glowParticle->Play();
    Spin();
}

void CurePickup::Spin() {
    tween::Spin(*cureTransform, {0, 360, 0}, kTurnTime).SetEase(Ease::Linear).SetLoops(kEndless);
}

void CurePickup::SetArrow(bool isActive) {
    if (isHiding_) return;
    if (isActive) {
        arrowParticle->Play();
    } else {
        arrowParticle->Stop();
    }
}

// --- taken

void CurePickup::OnTriggerEnter(Collider& other) {
    const CureOnCharacter* hero = other.GetComponent<CureOnCharacter>();
    if (!hero || isHiding_ || !hero->HasCure()) return OnTriggerStay(other);
    if (Time::Now() - lastPickupTime_ <= cantPickupMessageDelay) return;
    lastPickupTime_ = Time::Now();
    EventCantPickupCure();
}

// A hero who couldn't take the cure when he stepped here gets it as soon as he can.
void CurePickup::OnTriggerStay(Collider& other) {
    CureOnCharacter* hero = other.GetComponent<CureOnCharacter>();
    const Pose seen = cureTransform->WorldPose();
    if (hero && !isHiding_ && !justDropped_ && hero->TakeCure(*this)) Taken(seen);
}

void CurePickup::Taken(const Pose& seen) {
    AudioManager::PlayAtPosition(AudioPlace::Key_Pickup, Object().Position());
    collider->SetEnabled(false);
    tween::Kill(cureTransform.Get());
    cureTransform->SetLocalRotation(kNoRotation);
    FlyToHim(*cureTransform, seen);
    arrowParticle->Object().SetActive(false);
    glowParticle->Object().SetActive(false);
    pickupParticle->Object().SetParent(nullptr);
    pickupParticle->Play();
}

// --- dropped

void CurePickup::DropCure() {
    justDropped_ = true;
    SingletonTimer::AddTimer(dropDelay, this, [this] { justDropped_ = false; });
    collider->SetEnabled(false);
    Object().SetParent(nullptr);
    Object().SetRotation(kNoRotation);
    Object().SetActive(true);
    tween::Kill(cureTransform.Get(), true);  // the vial may still be flying to the hero
    tween::RotateLocal(*cureTransform, ToEuler(startCureRotation_), kStraightenTime);
    tween::Move(Object(), FindDropPosition(), kDropTime).SetEase(Ease::OutBack).OnComplete(this, [this] {
        Land();
    });
}

Vec3 CurePickup::FindDropPosition() const {
    constexpr LayerMask kObstacles = masks::kWallsAndGlass;
    const Vec3 hero = HeroPlace();
    const Vec3 direction = Normalized(SetY(Random::InsideUnitSphere(), 0));
    const bool blocked =
        Physics::Current().Raycast(SetY(hero, Object().Position().y), direction, dropOffset, kObstacles);
    return SetY(hero, startPosition_.y) + (blocked ? kZero : direction * kDropDistance);
}

void CurePickup::Land() {
    if (isHiding_) return;
    Object().SetRotation(kNoRotation);
    SceneObject& burst = pickupParticle->Object();
    burst.SetParent(&Object(), false);
    burst.SetLocalPosition(kZero);
    for (const Ref<ParticleSystem>& effect : {glowParticle, arrowParticle}) {
        effect->Object().SetActive(true);
        effect->Play();
    }
    cureTransform->SetLocalRotation(startCureRotation_);
    Spin();
    collider->SetEnabled(true);
}

void CurePickup::Hide() {
    if (std::exchange(isHiding_, true)) return;
    for (const Ref<ParticleSystem>& effect : {pickupParticle, glowParticle, arrowParticle}) effect->Stop();
    tween::Kill(&Object());
    tween::Kill(cureTransform.Get());
    tween::Scale(*cureTransform, 0, kHideTime).OnComplete(this, [this] { Object().SetActive(false); });
}

}  // namespace game
