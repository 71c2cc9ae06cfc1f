#include "game/character/character.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character_animations.h"
#include "game/character/character_fx.h"
#include "game/core/play/gameplay.h"

namespace game {
namespace {
constexpr float kStandingDrag = 20;  // how fast a standing hero loses the speed of a push
}  // namespace

void Character::OnCreated() {
    body_ = GetComponent<Rigidbody>();
    skinHost_ = GetComponent<PlayerSkinHost>();
    animations_ = GetComponent<CharacterAnimations>();
    fx_ = GetComponent<CharacterFx>();
}

void Character::OnEnabled() {
    SingletonMono::OnEnabled();
    Gameplay::hero = &Object();
    body_->SetDrag(0);
}

void Character::OnStarted() {
    speedK.SetValue(0);
    ForwardSpeedMultiplier = SlowDownSpeedMultiplier = 1;
    Object().SetRotation(kNoRotation);
    SetEnabled(false);  // until the stick has appeared
    Gameplay::EventFinished.Add<&Character::OnGameplayEnd>(this);
}

// The hero's body has no friction, so he would slide on, running, until he met a wall, and again after each
// push.
void Character::OnDisabled() {
    if (!body_ || !animations_) return;
    Stop();
    body_->SetDrag(kStandingDrag);
}

PlayerSkinHost& Character::SkinHost() const { return *skinHost_; }
CharacterAnimations& Character::Animations() const { return *animations_; }
CharacterFx& Character::Fx() const { return *fx_; }
Rigidbody& Character::Body() const { return *body_; }

float Character::GetRunSpeed() const {
    return baseForwardSpeed * (animations_->IsCrawling() ? crawlingSlownessK : 1) * ForwardSpeedMultiplier *
           SlowDownSpeedMultiplier;
}

void Character::OnPhysicsStep() {
    const float delta = Time::Delta();
    const float factor = speedK.Value();
    const Vec2 stick = inputMovement.Value();
    if (!body_->IsKinematic()) animations_->RefreshRunSpeed(factor);

    velocity_ = Vec3(stick.x, 0, stick.y) * (GetRunSpeed() * factor);
    // Whatever the hero runs up pushes him upwards in each step. If that speed were kept, it would throw him
    // into the sky.
    const float fall = std::min(body_->Velocity().y, 0.0f) + kGravity * delta;
    body_->SetVelocity(velocity_ + kUp * fall + PushVelocity);
    PushVelocity = MoveTowards(PushVelocity, kZero, kPushMaxDistanceDelta * delta);

    const bool turns =
        factor > 0.01f && ForwardSpeedMultiplier > 0.0001f && SlowDownSpeedMultiplier > 0.0001f;
    if (turns && !body_->IsKinematic()) Object().SetRotation(Yaw(YawAlong(stick)));
}

void Character::Stop() {
    speedK.SetValue(0);
    animations_->SetRunSpeed(0);
    body_->SetVelocity(kZero);
}

void Character::SetKinematic() { body_->SetKinematic(true); }

void Character::SetInSmoke(bool inSmoke) {
    animations_->AnimateMovement(inSmoke);
    skinHost_->SetInSmoke(inSmoke);
}

void Character::Activate(bool isEntered) {
    SetEnabled(!isEntered);
    skinHost_->ActivateAdditionalBones(!isEntered);
}

void Character::OnGameplayEnd() {
    SetKinematic();
    SetEnabled(false);
}

}  // namespace game
