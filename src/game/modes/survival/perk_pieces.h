#pragma once
#include "engine/scene/component.h"
#include "game/core/units/targets.h"
#include "game/modes/survival/perks_config.h"

// Things that perks place in the level.
namespace game::survival {

// A target that can be hit but takes no damage.
class Unhurt : public Component, public IHittable {
public:
    DamageFunc& EventDeath() override { return eventDeath_; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit&) override {}

private:
    DamageFunc eventDeath_;  // never raised
};

// A point that projectiles fly to.
class FakeTarget final : public Unhurt {};

// Blows up below the first enemy who steps on it.
class Mine final : public Unhurt {
public:
    MineConfig config;

    void OnTriggerEnter(Collider& other) override;

private:
    bool activated_ = false;
};

// Hits each enemy whom it touches, and again at every new touch.
class SawProjectile final : public Component {
public:
    SawConfig config;

    void OnTriggerEnter(Collider& other) override;
};

}  // namespace game::survival
