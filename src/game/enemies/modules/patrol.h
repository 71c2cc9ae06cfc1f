#pragma once
#include <vector>

#include "engine/tweens/tween.h"
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
class Rigidbody;
}  // namespace engine

namespace game {

struct PatrolModData : MovementModData {};

// A calm enemy walks a round, or stands and turns from time to time.
class PatrolModFSM final : public MovementModFSM {
public:
    enum class PatrolMode { Rotation, Patrol };
    enum class RotationStyle { LeftRight, RightLeft, RightRight, LeftLeft, Random };

    PatrolMode patrolMode = PatrolMode::Patrol;
    float rotationTime = 0.8f;  // seconds for a turn by 180 degrees on a round, and by 90 when standing

    // --- standing
    RotationStyle rotationStyle = RotationStyle::LeftRight;
    float lookTime = 2.5f;  // seconds between two turns
    float timeOffset = 0;   // seconds by which the first turn is delayed

    // --- walking
    float walkSpeedBase = 1.6f;          // metres a second
    float wait1 = 0, wait2 = 1;          // seconds at a point on the way, and at an end
    bool cycled = false;                 // true: in a circle; false: there and back
    std::vector<Vec3> points;            // in the world
    Ref<SceneObject> patrolPointsLocal;  // if set, its children's places replace `points`

    void SetNewPoints(std::vector<Vec3> newPoints, bool tryInitialize);
    // Takes the places of the group's children. `removeParent` detaches the group, so that it doesn't move
    // with the enemy.
    void SetNewPoints(SceneObject& pointsGroupParent, bool removeParent, bool tryInitialize);
    void Rotated();  // the animation of a turn has ended

    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<PatrolModData>(); }
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override { return false; }
    void Enable() override { Interrupt(); }
    void Disable() override;
    float GetPrevAng() const override;

    void OnCreated() override;
    void OnStarted() override;

protected:
    void StopHearing() override;

private:
    void InitPatrol();
    void PointReached();
    void CornerReached();
    void FindTheWayBack();
    Vec3 Goal() const;
    void SetPatrolRotations(bool restartMovement);
    void Walk(float delta);
    void LookAround(float delta);
    void TurnAround();
    void BreakOffTurn();
    void Stand();

    Ref<Animator> animator_;
    Ref<Rigidbody> body_;
    bool initialized_ = false;
    bool interrupted_ = false;
    Tween turn_;  // turns the enemy to where he goes or looks next

    int nextPoint_ = -1;
    std::vector<Vec3> detour_;  // corners of the enemy's way back to his round
    bool endpoint_ = false;     // the point that the enemy reached last is an end of his way
    bool reversed_ = false;
    float waitTime_ = 0, waitTimer_ = 0;

    int halfTurns_ = 0;  // 0 or 1; changes with each turn
    float rotationTimer_ = 0;
    float facing_ = 0;  // the enemy's yaw between two turns, in degrees
    bool rotated_ = true;
};

}  // namespace game
