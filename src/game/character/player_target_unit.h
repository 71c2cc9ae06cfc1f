#pragma once
#include "game/base/singletons.h"
#include "game/character/skin_host.h"
#include "game/core/units/targets.h"

namespace game {

// The hero as enemies see him: a unit that can be found, aimed at and hit.
class PlayerTargetUnit final : public SingletonMono<PlayerTargetUnit>, public Unit {
public:
    bool Disguised = false;  // enemies take the hero for one of themselves

    void DisableTargeting();  // enemies no longer find the hero

    Vec3 Position() const override;
    Vec3 Velocity() const override;
    UnitRole Role() const override { return Disguised ? UnitRole::None : role_; }
    void SetRole(UnitRole role) { role_ = role; }
    SceneObject& HitBone() const override;
    void TakeHit(const Hit& hit) override;

    void SetInSmoke(bool inSmoke) override;
    void ShowInSmoke(bool isVisible) override { SetInSmoke(isVisible); }

    void OnStarted() override;

private:
    void OnDeath();
    void OnRevive();

    UnitRole role_ = UnitRole::Player;
};

}  // namespace game
