#pragma once
#include <memory>

#include "engine/navigation/navigation.h"
#include "engine/scene/component.h"

namespace engine {

// Walks its object over the navigation mesh to a destination, around other agents. It moves the object once a
// tick, before the frame callbacks; if something else moves the object, the agent goes on from there.
class NavigationAgent final : public Component {
public:
    NavigationAgent();
    ~NavigationAgent() override;

    float Speed() const { return speed_; }
    void SetSpeed(float speed) { speed_ = speed; }  // m/s
    float Acceleration() const { return acceleration_; }
    void SetAcceleration(float acceleration) { acceleration_ = acceleration; }  // m/s²
    // Degrees a second with which the object turns to where it goes; 0 leaves turning to the game.
    float TurningSpeed() const { return turningSpeed_; }
    void SetTurningSpeed(float speed) { turningSpeed_ = speed; }
    // Metres before the destination at which it stops.
    float StoppingDistance() const { return stoppingDistance_; }
    void SetStoppingDistance(float distance) { stoppingDistance_ = distance; }
    // Metres kept free of other agents. 0: neither avoids nor is avoided.
    float Radius() const { return radius_; }
    void SetRadius(float radius) { radius_ = radius; }
    engine::AreaMask AreaMask() const { return areas_; }
    void SetAreaMask(engine::AreaMask areas) { areas_ = areas; }

    // Sets out, as near as the mesh allows. False when there is no mesh near one of the two ends; the agent
    // then keeps the path it has.
    bool SetDestination(Vec3 point);
    Vec3 Destination() const { return destination_; }
    // Metres to the end of the path; 0 without a path.
    float RemainingDistance() const;
    // A destination was given while the agent was disabled; it sets out when it is enabled.
    bool PathPending() const { return pending_; }
    bool HasPath() const;
    PathStatus Status() const { return status_; }
    void ResetPath();  // drops the path and stands still
    // The path it would take to a point.
    NavigationPath CalculatePath(Vec3 point) const;

    // Stands still but keeps its path.
    bool IsStopped() const { return stopped_; }
    void SetStopped(bool stopped) { stopped_ = stopped; }
    // Puts the object on the mesh near the point, without a path. False when the mesh is too far away.
    bool Warp(Vec3 point);
    bool IsOnMesh() const;

    Vec3 Velocity() const { return velocity_; }
    void SetVelocity(Vec3 velocity) { velocity_ = velocity; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Navigation;
    struct Way;

    bool Plan();
    bool TakePlace();         // takes over where the object stands; false when no path leads on from there
    void Steer(float delta);  // finds the velocity it wants
    void Move(Vec3 by, float delta);
    void WatchProgress();
    bool IsHeldUp() const;  // it wants to go on, and something is in its way

    float speed_ = 3.5f;
    float acceleration_ = 20;
    float turningSpeed_ = 360;
    float stoppingDistance_ = 0;
    float radius_ = 0.35f;
    engine::AreaMask areas_ = kAllAreas;
    Vec3 destination_{0};
    Vec3 velocity_{0};
    PathStatus status_ = PathStatus::None;
    bool pending_ = false;
    bool stopped_ = false;

    int index_ = -1;       // in the list of agents
    Vec3 wanted_{0};       // velocity
    bool dodges_ = false;  // other agents are in its way
    Vec3 placed_{0};       // where the agent last saw its object
    int64_t planned_ = 0;  // tick in which it last looked for a path
    Vec3 passed_{0};       // where it was when it last made progress
    int64_t gotOn_ = 0;    // tick of that progress
    std::unique_ptr<Way> way_;
};

}  // namespace engine
