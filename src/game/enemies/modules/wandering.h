#pragma once
#include <memory>
#include <vector>

#include "engine/physics/layers.h"
#include "game/core/units/targets.h"
#include "game/enemies/modules/hear_alert_marker.h"

namespace engine {
class Animator;
class Rigidbody;
}  // namespace engine

namespace game {

class EnemyFSM;
class EnemyRagdoll;
class EnemyRotationDuration;
class Targeting;

struct WanderingModData : HearAlertMarkerModData {
    float hearingRangeAdditional = 0;  // metres, added to hearingRangeBase
    float heardRotationSpeed = 0;      // degrees a second; turns to what is noticed take 0.35 times as long
    float heardWatchTime = 0;          // seconds that the enemy looks before he goes
    float heardWaitTime = 0;           // seconds that the enemy waits where he came to
    float hearWanderTime = 0;          // seconds that the enemy searches after a noise
    float timeToAlertOthers = 0;       // seconds that the enemy looks at a corpse before he raises the alarm
    float distanceToCome = 0;          // metres from the goal at which the enemy stops
    float distanceRnd = 0;             // metres; a random fraction of them is added to distanceToCome
    float agentSpeed = 0;              // metres a second
    float agentRotationSpeed = 0;      // degrees a second
    bool canSeeCorpse = false;
    bool noFollow = false;  // the enemy turns to what he notices, but doesn't go there
    void Read(const TuningRow& row) override;
};

// The enemy investigates what he notices: he turns to it, watches, walks there, searches around, and in the
// end goes back to where he was and turns as he stood.
class WanderingModFSM final : public HearAlertMarkerModFSM {
public:
    LayerMask wallsMask = masks::kWalls;  // what hides a corpse
    bool canHear = true;
    bool infiniteWarning = false;  // the enemy never goes back to his round
    float hearingRangeBase = 5;    // metres; with 0 the enemy is deaf, silent and blind to corpses
    std::shared_ptr<const EnemyRotationDuration> enemyRotationDuration;

    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<WanderingModData>(); }
    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override { return !infiniteWarning && !wandering_; }
    void Enable() override;
    void Disable() override;

    bool CanHear(Vec3 noisePosition) const override;
    void Hear(Vec3 noisePosition) override;
    void Alert(Vec3 position) override;
    bool IsAlerted() const override { return alerted_; }
    bool IsOnTheWay() const override { return state_ == WanderingState::Move; }
    void SlowDown(float multiplier) override;
    void SpeedUp(float multiplier) override;
    void ResetSlowness() override;

    bool CheckCorpses() override;
    // The enemy runs away, or, when `targeted`, to the nearest other enemy within `lookupRadius`. He stays
    // there until he is interrupted.
    void PanicIfPossible(float lookupRadius, bool targeted);
    void Panic(Vec3 position);
    void SetChasingTargets(ITarget& requester) override;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

protected:
    void StopHearing() override;

private:
    enum class WanderingState { Rotate, Watch, Move, Wait, Return, ReturnRotate };

    void CallOut();

    // --- the steps; a returned float is the step's duration in seconds
    void ChangeState(WanderingState state);
    void MoveToPosition(Vec3 position);
    float StartRotation(Vec3 position);
    bool TryStartMovement(Vec3 position);
    float StartWait();
    void StartReturnMovement();
    float StartReturnRotation();
    void EndWait();
    void TransitAlert();
    void SetWalking(bool walks);
    void WalkTo(Vec3 position);
    bool StepOntoMesh();
    float PacedSpeed(float speed) const { return speed * SpeedMultiplier(); }

    // --- where the enemy goes next
    Vec3 LookupMoveTargetPosition(Vec3 center) const;
    ITarget* NearestChased() const;
    Vec3 LookupRandomMoveTargetPosition(Vec3 center) const;
    bool IsAlertPositionValid(Vec3 position) const;
    EnemyFSM* FindNearestEnemy(float radius) const;

    // --- corpses
    bool IsCorpseVisible(const EnemyFSM& corpse) const;
    bool CanSeePoint(Vec3 point) const;
    void BecomeAlertSource(Vec3 position);

    void OnGameplayStopped();
    void OnGameplayResumed();

    WanderingModData data_;
    WanderingState state_ = WanderingState::Rotate;
    float hearingRange_ = 0;
    float stateTimer_ = 0;      // seconds left in this state
    float alertedTimer_ = 0;    // seconds left to search
    bool wandering_ = false;    // the enemy is investigating something
    bool alerted_ = false;      // the enemy is searching because of the alarm
    bool alertSource_ = false;  // the enemy found a corpse and will raise the alarm
    bool heardSomething_ = false;
    bool atPanic_ = false;
    bool interrupted_ = false;
    int64_t callsAgainAt_ = 0;         // the first tick in which the enemy may call out again
    float movementStopThreshold_ = 0;  // metres added to distanceToCome on this walk
    Vec3 moveTargetPosition_{0};
    Vec3 prevPos_{0};  // where the enemy goes back to
    float prevAng_ = 0;
    float startAcceleration_ = 0;
    std::optional<bool> savedAgentEnabled_;  // has a value while play is stopped
    InterfaceRef<ITarget> chasingTargetsRequester_;

    Ref<EnemyRagdoll> seenCorpse_;
    Ref<Animator> animator_;
    Ref<Rigidbody> body_;
    Ref<Targeting> targeting_;
    std::vector<EnemyFSM*> around_;
};

}  // namespace game
