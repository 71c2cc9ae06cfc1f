#pragma once
#include "engine/core/interface_ref.h"
#include "game/enemies/bosses/walking_boss_attack.h"

namespace engine {
struct Collision;
}

namespace game {

class AudioEmitter;
class ITarget;
class RobotAnimation;
class SpriteAreaVisualisation;

// An attack of several shots, from one hand and then the other.
class RobotAttackFSM : public BulletBossAttackModFSM {
public:
    Ref<SceneObject> aimPoint2;  // the other hand's muzzle

    void Interrupt() override;
    void Disable() override;
    void OnCreated() override;

protected:
    void Attack() override;
    virtual void Begin() = 0;  // starts the attack's routine

    bool CanGoOn() const;
    SceneObject& NextHand();
    void ShootFrom(SceneObject& hand, Vec3 direction);
    void StartVolley(Routine volley) { volley_ = StartRoutine(std::move(volley)); }
    Vec3 ToHitBone(Vec3 from) const;

    InterfaceRef<ITarget> currentTarget_;  // taken when the attack begins
    bool isAttacking_ = false;
    Ref<RobotAnimation> robotAnimation_;

private:
    int currentWeapon_ = 0;  // shots so far
    RoutineHandle volley_;
};

// The robot throws grenades, and makes an explosion around itself when its target is near.
class RedGrenadeBossAttackFSM final : public RobotAttackFSM {
public:
    const Template* grenadeProjectile = nullptr;
    const Template* explodeParticles = nullptr;  // made for a radius of one metre
    Ref<ParticleSystem> fxCircle;                // around the robot, before the explosion
    float explodeStartDelay = 1;                 // seconds
    float explodeDistance = 4;                   // metres
    int shootCount = 4;

    bool IsExploding() const { return isExploding_; }
    void Interrupt() override;

protected:
    void Begin() override;
    void LaunchProjectile(Vec3 start, Vec3 direction) override;
    bool ThrowsOverWalls() const override { return true; }

private:
    Routine Volley();
    Routine Explode();

    bool isExploding_ = false;
};

// The robot fires at a near target, with one hand and then the other, and dashes at a far one.
class RobotShotgunBossAttack final : public RobotAttackFSM {
public:
    // The strip on the floor on which the robot will dash.
    Ref<SpriteAreaVisualisation> spriteAreaVisualisation;
    int shootCount = 2;
    int shootBullets = 4;
    float shootArc = 30;                           // degrees, from edge to edge
    float dashDelay = 1;                           // seconds
    float dashMinDistance = 6, dashHitRadius = 2;  // metres
    float dashTime = 0.5f;                         // seconds

    void Interrupt() override;
    bool HasStoredTarget() const override { return isJumping_ || RobotAttackFSM::HasStoredTarget(); }
    bool IsFinished() const override { return !isJumping_ && RobotAttackFSM::IsFinished(); }

    void OnCollisionEnter(const Collision& collision) override;

protected:
    void Begin() override;

private:
    Routine Shoot();
    Routine Dash();
    void HitOnTheWay(bool& hasHit);
    void HideArea();

    bool isJumping_ = false;
};

// One bullet after another, each aimed.
class RobotTwoHandsAttackFSM final : public RobotAttackFSM {
public:
    int shootCount = 4;

protected:
    void Begin() override { StartVolley(Shoot()); }

private:
    Routine Shoot();
};

// A hail of bullets.
class RobotTwoMiniGunsAttackFSM final : public RobotAttackFSM {
public:
    void Interrupt() override;
    void OnDisabled() override;

protected:
    void Attack() override;
    void Begin() override {}
    void StopFire() override;

private:
    Ref<AudioEmitter> audioEmitter_;
};

}  // namespace game
