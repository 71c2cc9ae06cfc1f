#pragma once
#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

class SkinHost;

// Sets the parameters of the hero's animator, except "Ground", which Gait sets.
class CharacterAnimations final : public Component {
public:
    Curve legsCurve;  // maps the stick's factor to the speed of the legs; empty: they are equal

    engine::Animator& Animator() const;
    float AnimatorSpeed() const;
    void SetAnimatorSpeed(float speed);

    void SetRunSpeed(float speed);
    void RefreshRunSpeed(float stick);
    // Takes effect in the next RefreshRunSpeed(), as the hero may be standing now, or moved by other code.
    void SetMaxRunSpeed(float speed);
    void SetMaxRunSpeedAndApply(float speed);
    void AnimateHit(int animationNumber);
    void SetCarryState(bool carrying);
    void AnimateMovement(bool crawling);
    void SetCrawling(bool crawling);  // the hero sneaks, and his steps are quiet
    bool IsCrawling() const { return isCrawling_; }
    void EnableCrawling();
    void DisableCrawling() { ForceRunAnimation(); }
    void ForceRunAnimation();
    void Roll();
    void Jump();
    void PlayLevelUp();
    void PlayUpgrade();  // plays the level-up animation, or another joyful one
    void SpawnAnimation();
    // These two take effect after half a second, when the hero has taken the weapon.
    void SwitchTwoHanded() { SetTwoHandedState(true); }
    void SwitchOneHanded() { SetTwoHandedState(false); }

    void OnCreated() override;

private:
    void SetTwoHandedState(bool twoHanded);
    void OnSkinChanged(SkinHost& host);
    void StepsSound();

    Ref<engine::Animator> animator_;
    float maxAnimSpeed_ = 1;
    bool twoHanded_ = false;
    bool isCrawling_ = false;
};

}  // namespace game
