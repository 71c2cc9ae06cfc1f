#pragma once
#include "game/base/singletons.h"
#include "game/player/character/skin_host.h"
#include "game/weapons/attack/targets.h"

namespace game {

// The hero as others see him: a unit that can be found, aimed at and hit.
class PlayerTargetUnit final : public SingletonMono<PlayerTargetUnit>, public ITarget {
public:
    void DisableTargeting();  // nobody finds him any more

    Vec3 Position() const override;
    Vec3 Velocity() const override;
    UnitRole Role() const override { return role_; }
    void SetRole(UnitRole role) { role_ = role; }
    float VisionReduction() const override { return 1; }
    bool IsTargetable() const override { return !inSmoke_; }
    float GetTargetingDelay() const override { return 0; }
    DamageEvent& EventDeath() override { return eventDeath_; }
    SceneObject& HitBone() const override;
    void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse) override;

    bool InSmoke() const override { return inSmoke_; }
    void SetInSmoke(bool inSmoke) override;
    void ShowInSmoke(bool isVisible) override { SetInSmoke(isVisible); }

    void OnStarted() override;

private:
    void OnDeath();
    void OnRevive();

    DamageEvent eventDeath_;
    UnitRole role_ = UnitRole::Player;
    bool inSmoke_ = false;
};

}  // namespace game
