#pragma once
#include <memory>

#include "engine/core/ref.h"
#include "game/base/game.h"

// The exchangeable parts of what a weapon shows. A weapon's template chooses one of each kind.
namespace engine {
class SceneObject;
}

namespace game {

class CharacterAnimations;
class IEffect;
class IHittable;
class PlayerProjectile;
class PlayerSkinHost;

enum class ShakeType { Weak = 0, Strong = 1 };  // of the camera, when a blow kills

// Turns the hero's upper body and the weapon towards what he attacks. This base class does nothing.
class IWeaponAimer : public Tracked {
public:
    virtual void Init(PlayerSkinHost& host) {}
    virtual void OnDestroy() {}
    virtual void OnLateUpdate() {}  // every tick, before the hero aims
    virtual void OnAimed() {}       // every tick, after the hero has aimed
    virtual void EnableAiming() {}
    // The hero lowers his arm only with `forgood`; otherwise it goes on pointing to the same place.
    virtual void DisableAiming(bool forgood) {}
    virtual void ChangeAimToDir(Vec3 direction) {}
    virtual void ChangeAimToTarget(IHittable* target) {}
    void ChangeAimFromToShoot(IHittable* target, Vec3 start, Vec3 end);
};
using WeaponAimerNoAim = IWeaponAimer;

// Shows the attack: the hero's movement, the effects, the place that shots come from.
class IWeaponAttackVisualiser : public Tracked {
public:
    virtual void Init(SceneObject& self, CharacterAnimations& animations) = 0;
    virtual void OnDestroy() {}
    virtual void OnAimed() {}  // every tick, after the hero has aimed
    virtual Vec3 GetShootPosition() const = 0;
    virtual ShakeType GetShakeType() const = 0;
    virtual bool IsRanged() const = 0;
    virtual void StartAttackAnimation(IHittable* target) = 0;
    virtual void InstantAttack(IHittable* target, Vec3 start, Vec3 end) = 0;
    virtual void ProjectileAttack(PlayerProjectile* projectile) = 0;
    // For upgrades. A null effect removes the old one.
    virtual void SetAnimationStyle(int style) = 0;
    virtual void ChangeAttackStartedEffect(std::shared_ptr<IEffect> effect) = 0;
    virtual void ChangeAttackEffect(std::shared_ptr<IEffect> effect) = 0;
};

// Shows that the weapon is used up and comes back. This base class shows nothing.
class IWeaponReloadVisualiser : public Tracked {
public:
    virtual void Init(SceneObject& self) {}
    virtual void SetAsEmpty() {}
    virtual void AnimateReloading(float timeTillReload) {}  // seconds
};
using WeaponNoReloadVisualisation = IWeaponReloadVisualiser;

}  // namespace game
