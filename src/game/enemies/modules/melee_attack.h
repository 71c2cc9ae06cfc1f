#pragma once
#include <optional>

#include "engine/tweens/tween.h"
#include "game/core/sound/audio_places.h"
#include "game/enemies/modules/chase_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class CapsuleCollider;
class Rigidbody;
class TrailRenderer;
}  // namespace engine

namespace game {

class SpriteAreaVisualisation;

struct MeleeAttackModData : AttackModData {
    float damage = 1;
    float aggroSpeed = 9;              // metres a second, while the enemy chases his target
    float jumpPreparationTime = 0.5f;  // seconds
    float delayAfterJump = 0.3f;       // seconds
    float targetTrackingTime = 1;      // seconds that the enemy goes on chasing a target he no longer sees
    void Read(const TuningRow& row) override;
};

// The enemy runs at his target, crouches while a strip on the floor shows where he will leap, and strikes one
// target on the way: a hostage only if nobody else is there.
class MeleeAttackModFSM final : public Tuned<ChaseAttackModFSM, MeleeAttackModData> {
public:
    float preparationDistance = 3.5f;  // metres from the target at which the enemy prepares to leap
    float jumpDistance = 7;            // metres
    float jumpDamageRadius = 1;        // metres
    float jumpMinHoleWidth = 0.4f;     // metres; half the width of the narrowest gap for a leap
    float jumpTime = 0.2f;             // seconds in the air
    AudioPlace audioPlace = AudioPlace::Enemy_Ninja;
    Ref<SpriteAreaVisualisation> areaVisual;  // the strip, on an object of its own
    Ref<TrailRenderer> trailRenderer;
    Ref<Collider> playerBlockCollider;  // keeps the hero away from the enemy, except during his strikes

    MeleeAttackModFSM() { killImpulse = 20; }
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    void Enable() override;
    void Disable() override;

    bool IsJumping() const { return isJumping_; }
    void StopAttack();

    void OnCreated() override;
    void OnCollisionEnter(const Collision& collision) override;

private:
    struct Leap {
        Vec3 start, end;
    };

    Routine Strike(Leap leap);
    void SetChaseState(bool active) override;
    void SetBlocking(bool blocks);
    void ResetArea();
    void Chase();

    // --- where the enemy can leap to
    std::optional<Leap> FindLeap() const;
    Leap GetJumpPositions() const;
    Vec3 GetEndPosWithWalls(Vec3 start, Vec3 goal) const;
    bool HasJumpReason(const Leap& leap) const;
    bool HasObstaclesOnWay() const;

    // --- whom the leap hits
    void CheckStrike();
    void StrikeHostage();
    void BreakGlassAhead() const;

    Ref<Rigidbody> body_;
    Ref<CapsuleCollider> collider_;
    Ref<SceneObject> areaHome_;
    Tween leap_;
    float trackingTime_ = 0;  // seconds left of the chase without seeing the target
    bool isJumping_ = false;
    bool hasHit_ = false;  // this leap has hit a target
    InterfaceRef<ITarget> hostage_;
};

}  // namespace game
