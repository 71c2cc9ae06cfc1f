#include "game/character/character_animations.h"

#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/character/skin_change.h"
#include "game/character/skin_host.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kWeaponChangeDelay = 0.5f;  // seconds
constexpr float kStandingSpeed = 0.001f;
}  // namespace

void CharacterAnimations::OnCreated() {
    animator_ = GetComponent<engine::Animator>();
    animator_->On("Step").Add<&CharacterAnimations::StepsSound>(this);
    FullSkinChange::SkinChangeDone.Add<&CharacterAnimations::OnSkinChanged>(this);
}

Animator& CharacterAnimations::Animator() const { return *animator_; }
float CharacterAnimations::AnimatorSpeed() const { return animator_->speed; }
void CharacterAnimations::SetAnimatorSpeed(float speed) { animator_->speed = speed; }

void CharacterAnimations::SetRunSpeed(float speed) { animator_->SetFloat("Speed", speed); }

void CharacterAnimations::RefreshRunSpeed(float stick) {
    const float legs = legsCurve.Empty() ? stick : legsCurve.Evaluate(stick);
    SetRunSpeed(maxAnimSpeed_ < stick ? maxAnimSpeed_ : legs * maxAnimSpeed_);
}

void CharacterAnimations::SetMaxRunSpeed(float speed) { maxAnimSpeed_ = Clamp01(speed); }

void CharacterAnimations::SetMaxRunSpeedAndApply(float speed) {
    SetMaxRunSpeed(speed);
    SetRunSpeed(speed);
}

void CharacterAnimations::AnimateHit(int animationNumber) {
    animator_->SetInt("Hit Style", animationNumber);
    animator_->SetTrigger("Hit");
}

void CharacterAnimations::SetCarryState(bool carrying) { animator_->SetBool("IsCarrying", carrying); }
void CharacterAnimations::EnableCrawling() { animator_->SetTrigger("Crawl"); }
void CharacterAnimations::ForceRunAnimation() { animator_->SetTrigger("Run"); }
void CharacterAnimations::Roll() { animator_->SetTrigger("Landed"); }
void CharacterAnimations::Jump() { animator_->SetTrigger("Jumped"); }
void CharacterAnimations::PlayLevelUp() { animator_->SetTrigger("Upgrade 1"); }
void CharacterAnimations::PlayUpgrade() {
    animator_->SetTrigger(Random::Chance(0.5f) ? "Upgrade 1" : "Upgrade 2");
}
void CharacterAnimations::SpawnAnimation() { animator_->SetTrigger("Zombie spawn"); }

void CharacterAnimations::AnimateMovement(bool crawling) {
    if (crawling) {
        EnableCrawling();
    } else {
        DisableCrawling();
    }
}

void CharacterAnimations::SetCrawling(bool crawling) {
    isCrawling_ = crawling;
    AnimateMovement(crawling);
}

void CharacterAnimations::SetTwoHandedState(bool twoHanded) {
    SingletonTimer::AddTimer(kWeaponChangeDelay, this, [this, twoHanded] {
        twoHanded_ = twoHanded;
        animator_->SetBool("Two Handed", twoHanded);
        AnimateMovement(IsCrawling());
    });
}

// With the new bones the animator has started anew, so its parameters are set again.
void CharacterAnimations::OnSkinChanged(SkinHost& host) {
    if (&host.Object() != &Object()) return;
    animator_->SetBool("Two Handed", twoHanded_);
    AnimateMovement(IsCrawling());
}

void CharacterAnimations::StepsSound() {
    if (animator_->GetFloat("Speed") < kStandingSpeed) return;
    AudioManager::PlayAtPosition(IsCrawling() ? AudioPlace::Steps : AudioPlace::Run, Object().Position());
}

}  // namespace game
