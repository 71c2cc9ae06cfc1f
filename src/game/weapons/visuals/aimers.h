#pragma once
#include "engine/core/interface_ref.h"
#include "game/character/skin_host.h"
#include "game/weapons/visuals/ray_trail.h"
#include "game/weapons/visuals/visual_parts.h"

namespace engine {
class AimSolver;
class ParticleSystem;
}  // namespace engine

namespace game {

// Turns the hero's chest and his weapon to the target, or to where it was seen last, or along a direction.
class WeaponAimerIK : public IWeaponAimer {
public:
    Ref<SceneObject> aimTransform;      // its forward axis points at the target; null: the hero's chest does
    float maxYaw = 120, maxPitch = 50;  // degrees that the hero turns from his front

    void Init(PlayerSkinHost& host) override { host_ = &host; }
    void OnDestroy() override { WeaponAimerIK::DisableAiming(true); }
    void OnLateUpdate() override;
    void EnableAiming() override;
    void DisableAiming(bool forgood) override;
    void ChangeAimToDir(Vec3 direction) override;
    void ChangeAimToTarget(IHittable* target) override;

protected:
    bool Aiming() const { return aiming_; }

private:
    Vec3 Goal();

    Ref<PlayerSkinHost> host_;
    Ref<AimSolver> used_;  // the solver used last; each skin has its own
    bool aiming_ = false;
    bool atEnemyAiming_ = false;  // false: along targetDir_
    Vec3 targetDir_{0};
    Ref<SceneObject> enemyTransform_;
    Vec3 enemyTargetPositionShift_{0};
    Vec3 lastSeenPos_{0};
};

// Goes on aiming for a while after the attack.
class WeaponAimerEndWithDelay final : public WeaponAimerIK {
public:
    float aimEndDelay = 0.5f;  // seconds

    void DisableAiming(bool forgood) override;
};

// Keeps an effect at the weapon's end, wherever the hero aims.
class WeaponAimerEndPointAfterIK final : public WeaponAimerIK {
public:
    Ref<SceneObject> endPoint;
    Ref<ParticleSystem> system;

    void OnAimed() override;
};

// Draws a ray to the target before the shot.
class WeaponAimerIKWithTrail final : public WeaponAimerIK {
public:
    float trailFadeDelay = 0.3f, trailFadeTime = 0.2f;  // seconds
    Color onPreHitColor = Color::Hex(0xff3b3b, 0.6f);
    RayTrailRenderer trail;
    Ref<SceneObject> shootPoint;

    void Init(PlayerSkinHost& host) override;
    void OnLateUpdate() override;
    void OnAimed() override;
    void EnableAiming() override;
    void ChangeAimToTarget(IHittable* target) override;

private:
    InterfaceRef<IHittable> target_;
    bool prehitted_ = false;
};

}  // namespace game
