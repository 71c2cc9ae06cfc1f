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
    float fireDelay = 0.5f;          // seconds between seeing somebody and the first shot
    float betweenShotsDelay = 0.1f;  // seconds
    void Read(const TuningRow& row) override;
};

// Reacts, turns to the target, aims, then fires again and again. What a shot is, the kinds say.
class TimedConeAttackModFsm : public ConeAttackModFSM {
public:
    bool noAimAnimation = false;  // he throws with his whole body

    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    bool IsAggroed() const override;

    void OnCreated() override;

protected:
    virtual void Init();            // before the first aim of each engagement
    virtual void SpecificLookAt();  // turns to the target
    virtual void Attack() = 0;
    virtual bool PrefireCheck() const { return true; }

    void TakeTiming(const TimedConeAttackModData& timing);

    float YawToTarget() const;
    // From where he stands to his target. A bullet needs more room than eyes: metres to either side, as he
    // also holds his gun a little aside.
    bool IsShotFree(float room = 0.25f) const;
    // One bullet, from a point in a direction over the ground.
    BulletProjectileBase& LaunchBullet(const Template& bullet, Vec3 from, Vec3 direction, float damage,
                                       float speed) const;
    // The way of one bullet of a volley that is spread over `arc` degrees to each side of his facing.
    Vec3 FanDirection(int bullet, int count, float arc) const;

    Vec3 toTarget_{0};  // in this tick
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
    float noiseTimer_ = 0;  // seconds since his last noise
    TimerHandle aimTimer_;
};

}  // namespace game
