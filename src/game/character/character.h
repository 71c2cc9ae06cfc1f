#pragma once
#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/character/skin_host.h"

namespace game {

class CharacterAnimations;
class CharacterFx;

// The hero's body: turns the stick into movement, every physics step. The level flow switches it on and off.
class Character final : public SingletonMono<Character> {
public:
    static constexpr float kGravity = -15;              // metres a second, each second
    static constexpr float kPushMaxDistanceDelta = 35;  // metres a second that a push loses each second

    float baseForwardSpeed = 7;       // metres a second
    float crawlingSlownessK = 0.55f;  // factor on baseForwardSpeed while the hero sneaks
    Vector2Reference inputMovement = SharedValues::stickDirection;
    FloatReference speedK = SharedValues::stickSpeed;

    Vec3 PushVelocity{0};  // is added to the stick's velocity, and fades
    float ForwardSpeedMultiplier = 1;
    float SlowDownSpeedMultiplier = 1;

    Vec3 Velocity() const { return velocity_; }  // from the stick alone, without pushes and falls
    float GetRunSpeed() const;                   // with the stick pushed all the way
    PlayerSkinHost& SkinHost() const;
    CharacterAnimations& Animations() const;
    CharacterFx& Fx() const;
    Rigidbody& Body() const;

    void Stop();
    void SetKinematic();  // from now on physics does not move the hero, only code that places him
    void SetInSmoke(bool inSmoke);
    void Activate(bool isEntered);  // true: the hero is in a trap door and can't walk; false: he can again

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnPhysicsStep() override;

private:
    void OnGameplayEnd();

    Ref<Rigidbody> body_;
    Ref<PlayerSkinHost> skinHost_;
    Ref<CharacterAnimations> animations_;
    Ref<CharacterFx> fx_;
    Vec3 velocity_{0};
};

}  // namespace game
