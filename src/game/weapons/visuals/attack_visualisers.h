#pragma once
#include <array>

#include "engine/core/interface_ref.h"
#include "game/weapons/visuals/ray_trail.h"
#include "game/weapons/visuals/visual_parts.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

// Shows an attack: the hero's movement and an effect when it is ordered, another effect at the hit, and one
// on the target.
class WeaponSimpleAttackVisualiser : public IWeaponAttackVisualiser {
public:
    bool isRanged = false;
    bool hasRandomAnimations = false;  // animationStyle or the style after it, at random
    int animationStyle = 0;            // a HitStyle
    ShakeType shakeType = ShakeType::Strong;
    std::shared_ptr<IEffect> effectOnAttackStarted, effectOnAttack, effectOnEnemy;  // may be null
    const Template* trace = nullptr;  // the trace of a blow from the hero to the target; made one metre long

    void Init(SceneObject& self, CharacterAnimations& animations) override;
    Vec3 GetShootPosition() const override;
    ShakeType GetShakeType() const override { return shakeType; }
    bool IsRanged() const override { return isRanged; }
    void StartAttackAnimation(IHittable* target) override;
    void InstantAttack(IHittable* target, Vec3 start, Vec3 end) override;
    void ProjectileAttack(PlayerProjectile* projectile) override;

    void SetAnimationStyle(int style) override { animationStyle = style; }
    void ChangeAttackStartedEffect(std::shared_ptr<IEffect> effect) override {
        effectOnAttackStarted = std::move(effect);
    }
    void ChangeAttackEffect(std::shared_ptr<IEffect> effect) override { effectOnAttack = std::move(effect); }

protected:
    Ref<SceneObject> self_;

private:
    void ShowAttack(IHittable* target);

    Ref<CharacterAnimations> animations_;
    std::array<int, 2> randomAnimations_{};
};

// A bow: an arrow is drawn back and flies off.
class WeaponBowAttackVisualiser final : public WeaponSimpleAttackVisualiser {
public:
    Ref<SceneObject> fakeArrow;
    float arrowMoveDepth = -0.3f;  // metres; negative, as the arrow is drawn back
    float arrowMoveDuration = 0.2f;

    void Init(SceneObject& self, CharacterAnimations& animations) override;
    void StartAttackAnimation(IHittable* target) override;
    void InstantAttack(IHittable* target, Vec3 start, Vec3 end) override;
    void ProjectileAttack(PlayerProjectile* projectile) override;

private:
    float restingZ_ = 0;
};

// A gun. Shots that hit at once draw a ray from its muzzle to where they end.
class WeaponRangedAttackVisualiser final : public WeaponSimpleAttackVisualiser {
public:
    Ref<SceneObject> shootPoint;
    float trailFadeTime = 0.15f;  // seconds
    RayTrailRenderer trail;

    void Init(SceneObject& self, CharacterAnimations& animations) override;
    void OnAimed() override;
    Vec3 GetShootPosition() const override;
    void InstantAttack(IHittable* target, Vec3 start, Vec3 end) override;

private:
    Vec3 struck_{0};  // where the last ray ended
};

// A weapon that squirts a stream to the target, with another effect where the stream hits.
class WeaponMustardAttackVisualiser final : public WeaponSimpleAttackVisualiser {
public:
    float hitEffectStartDelay = 0.1f, hitEffectEndDelay = 0.3f;  // seconds
    float distanceToDurationCoef = 0.1f;  // seconds that a drop lives for each metre to the target
    Ref<SceneObject> shootPoint;
    Ref<ParticleSystem> hitEffect, flowEffect;

    void Init(SceneObject& self, CharacterAnimations& animations) override;
    void OnDestroy() override;
    void OnAimed() override;
    Vec3 GetShootPosition() const override;
    void StartAttackAnimation(IHittable* target) override;
    void InstantAttack(IHittable* target, Vec3 start, Vec3 end) override;

private:
    InterfaceRef<IHittable> target_;
};

// A thrown weapon vanishes from the hand, and grows back while it reloads.
class WeaponThrowableReloadVisualisation final : public IWeaponReloadVisualiser {
public:
    void Init(SceneObject& self) override;
    void SetAsEmpty() override;
    void AnimateReloading(float timeTillReload) override;

private:
    Ref<SceneObject> self_;
    Vec3 initialScale_{1};
};

}  // namespace game
