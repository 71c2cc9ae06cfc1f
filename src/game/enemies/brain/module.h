#pragma once
#include "engine/animation/animator_graph.h"
#include "engine/scene/component.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

class IHittable;

// One thing an enemy can be busy with: walking his round, looking into a noise, attacking. His master calls
// Act every tick for the one that is current.
class ModuleFSM : public Component, public IDataUser {
public:
    // What every enemy's animator understands.
    static constexpr AnimatorName ANIMATOR_DODGING = "Dodging";
    static constexpr AnimatorName ANIMATOR_ROTATEL = "Rotate L";
    static constexpr AnimatorName ANIMATOR_ROTATER = "Rotate R";
    static constexpr AnimatorName ANIMATOR_WALKING = "Walking";
    static constexpr AnimatorName ANIMATOR_AIM = "Aiming";
    static constexpr AnimatorName ANIMATOR_NOAIM = "NoAiming";
    static constexpr AnimatorName ANIMATOR_SHOOT = "Fire";
    static constexpr AnimatorName ANIMATOR_PREPAREHIT = "PrepareHit";
    static constexpr AnimatorName ANIMATOR_HIT = "Hit";
    static constexpr AnimatorName ANIMATOR_IDLE = "Go Idle";

    bool Initialized = false;  // has got its numbers
    bool Active = false;       // is its master's current module

    virtual void Act(float delta) = 0;
    virtual void Interrupt() = 0;  // the master goes on with another
    virtual bool IsFinished() const = 0;
    // Around a stun, and for good at death.
    virtual void Enable() = 0;
    virtual void Disable() = 0;

    void OnEnabled() override;

protected:
    // A corpse stays in the level: whoever listens to it as a living one stops here.
    virtual void StopHearing() {}
    // Whether the enemy it belongs to has been killed. Routines and timers outlive him and must ask.
    bool OwnerDied() const;

private:
    void OnOwnerDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

}  // namespace game
