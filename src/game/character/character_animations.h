#pragma once
#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
}

namespace game {

class SkinHost;

// The only one that writes the parameters of the hero's animator.
class CharacterAnimations final : public Component {
public:
    Curve legsCurve;  // from the stick's factor to that of the legs; none: the same

    engine::Animator& Animator() const;
    float AnimatorSpeed() const;
    void SetAnimatorSpeed(float speed);

    void SetRunSpeed(float speed);
    void RefreshRunSpeed(float stick);
    // His legs change with his next step. Until then he may stand, or somebody else may lead him.
    void SetMaxRunSpeed(float speed);
    void SetMaxRunSpeedAndApply(float speed);
    void AnimateHit(int animationNumber);
    void SetCarryState(bool carrying);
    void AnimateMovement(bool crawling);
    void SetCrawling(bool crawling);  // he sneaks, and his steps are soft
    bool IsCrawling() const { return isCrawling_; }
    void EnableCrawling();
    void DisableCrawling() { ForceRunAnimation(); }
    void ForceRunAnimation();
    void Roll();
    void Jump();
    void PlayLevelUp();
    void PlayUpgrade();  // the same, or another way to rejoice
    void SpawnAnimation();
    // In half a second, when the weapon has been taken.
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
