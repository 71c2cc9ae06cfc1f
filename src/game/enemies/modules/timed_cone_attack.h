#pragma once
#include "game/base/timer_service.h"
#include "game/enemies/modules/cone_attack.h"

namespace engine {
class Animator;
class Rigidbody;
struct Template;
}  // namespace engine

namespace game {

class BulletProjectileBase;

struct TimedConeAttackModData : ConeAttackModData {
    float fireDelay = 0.5f;          // seconds between seeing a target and the first shot
    float betweenShotsDelay = 0.1f;  // seconds
    void Read(const TuningRow& row) override;
};

// Base of attacks in which the enemy reacts, turns to the target, aims, then fires again and again. The
// subclasses define what a shot is.
class TimedConeAttackModFsm : public ConeAttackModFSM {
public:
    bool noAimAnimation = false;  // for enemies who throw grenades or fire a mortar

    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    bool IsAggroed() const override;

    void OnCreated() override;

protected:
    virtual void Init();            // called when the enemy begins to aim, also after each interruption
    virtual void SpecificLookAt();  // turns the enemy to the target
    virtual void Attack() = 0;
    virtual bool PrefireCheck() const { return true; }

    void TakeTiming(const TimedConeAttackModData& timing);

    float YawToTarget() const;
    // Whether no wall is between the enemy and his target. A bullet is wider than a line of sight, and the
    // enemy holds his gun a little aside: `room` metres to either side have to be free.
    bool IsShotFree(float room = 0.25f) const;
    // Launches one bullet from a point, in a direction over the ground.
    BulletProjectileBase& LaunchBullet(const Template& bullet, Vec3 from, Vec3 direction, float damage,
                                       float speed) const;
    // The direction of one bullet of a volley that is spread over `arc` degrees to each side of where the
    // enemy faces.
    Vec3 FanDirection(int bullet, int count, float arc) const;

    Vec3 toTarget_{0};  // from the enemy to his target, in this tick
    float rotateDegreePerSec_ = 200;
    Ref<Rigidbody> body_;
    Ref<Animator> animator_;

private:
    bool Ready() const;

    float fireDelay_ = 0.5f;
    float betweenShotsDelay_ = 0.1f;
    float prefire_ = 0;  // seconds until the next shot
    bool interrupted_ = true;
    float reactTimer_ = 0;
    float noiseTimer_ = 0;  // seconds since the last noise of the enemy's shots
    TimerHandle aimTimer_;
};

}  // namespace game
