#pragma once
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class Animator;
class Rigidbody;
}  // namespace engine

namespace game {

// An enemy who is knocked back by a hit staggers for a moment.
class StaggerPhaseModFSM : public BossPhasesModFSM {
public:
    void Hit(Vec3 hitImpulse) override;
    bool IsFinished() const override { return finished_; }
    void StartHitAnimation();  // plays the stagger's animation without the stagger

    void OnCreated() override;

protected:
    struct Stagger {
        bool alignToPlayer = true;
        float push = 0;      // metres a second, away from the hero
        float stunTime = 0;  // seconds
    };
    virtual Stagger Numbers() const = 0;
    virtual void Push(Vec3 velocity) {}
    bool Staggers(float delta);  // counts the time; false once the stagger is over

    Vec3 pushVelocity_{0};
    Ref<Rigidbody> body_;

private:
    Ref<Animator> animator_;
    float stunTimer_ = 0;
    bool finished_ = false;
};

// The enemy slides back until he has lost his speed. The numbers come from his template, not from the tuning
// tables.
class MeleeDamagePhaseModFSM final : public StaggerPhaseModFSM {
public:
    bool alignToPlayer = true;
    float forceOnHit = 8;      // metres a second
    float hitStunTime = 0.3f;  // seconds

    void Act(float delta) override;

private:
    Stagger Numbers() const override { return {alignToPlayer, forceOnHit, hitStunTime}; }
};

struct WalkingBossDamagePhaseModData : BossPhasesModData {
    bool alignToPlayer = true;
    float pushForceToBoss = 0;  // metres a second
    float hitStunTime = 0;      // seconds
    void Read(const TuningRow& row) override;
};

// Hit() gives the boss a single push, and the drag of his body ends his slide.
class WalkingBossDamagePhaseModFSM final : public Tuned<StaggerPhaseModFSM, WalkingBossDamagePhaseModData> {
public:
    void Act(float delta) override { Staggers(delta); }

private:
    Stagger Numbers() const override {
        return {data_.alignToPlayer, data_.pushForceToBoss, data_.hitStunTime};
    }
    void Push(Vec3 velocity) override;
};

}  // namespace game
