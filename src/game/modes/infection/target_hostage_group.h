#pragma once
#include "game/enemies/brain/zombie_targeting.h"

namespace game {

class HostageGroup;

// Sends a zombie to a group of hostages, until the hero is near.
class TargetHostageGroup final : public Component, public IVictimChoice {
public:
    Ref<HostageGroup> targetGroup;

    // Null when the hero is near, or the hostages were freed or have turned.
    ITarget* GetTarget() const override;
};

// An effect around a zombie, for as long as he lives.
class ZombieAura final : public Component {
public:
    void OnStarted() override;

private:
    void OnDeath(Component*, IHittable*, float, Vec3);
};

}  // namespace game
