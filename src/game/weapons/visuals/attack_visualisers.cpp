#include "game/weapons/visuals/attack_visualisers.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/random_ext.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/core/effects/effect_players.h"
#include "game/core/units/targets.h"

namespace game {
namespace {
constexpr float kTraceHeight = 0.9f;   // metres above the floor, of a blow's trace
constexpr float kTraceLength = 1.15f;  // factor on the distance from the hero to the target
// Metres; a hero who leapt from farther away struck only near the target.
constexpr float kLongestTrace = 2.6f;
}  // namespace

// --- any weapon

void WeaponSimpleAttackVisualiser::Init(SceneObject& self, CharacterAnimations& animations) {
    self_ = &self;
    animations_ = &animations;
    randomAnimations_ = {animationStyle, animationStyle + 1};
}

Vec3 WeaponSimpleAttackVisualiser::GetShootPosition() const { return self_->Position(); }

void WeaponSimpleAttackVisualiser::StartAttackAnimation(IHittable*) {
    animations_->AnimateHit(hasRandomAnimations ? ReturnRandom(randomAnimations_) : animationStyle);
    if (effectOnAttackStarted) effectOnAttackStarted->PlayHere(animations_->Object());
}

void WeaponSimpleAttackVisualiser::ShowAttack(IHittable* target) {
    if (effectOnAttack) effectOnAttack->PlayHere(animations_->Object());
    if (target && effectOnEnemy) effectOnEnemy->PlayHere(target->HitBone());
}

void WeaponSimpleAttackVisualiser::InstantAttack(IHittable* target, Vec3 start, Vec3 end) {
    ShowAttack(target);
    const Vec3 way = SetY(end - start, 0);
    if (!trace || way == kZero) return;
    const float length = std::min(glm::length(way) * kTraceLength, kLongestTrace);
    const Vec3 from = end - Normalized(way) * (length / kTraceLength);
    Instantiate(*trace, nullptr, {SetY(from, kTraceHeight), LookRotation(way)},
                [&](SceneObject& shown) { shown.SetLocalScale(length); });
}
void WeaponSimpleAttackVisualiser::ProjectileAttack(PlayerProjectile*) { ShowAttack(nullptr); }

// --- bows

void WeaponBowAttackVisualiser::Init(SceneObject& self, CharacterAnimations& animations) {
    WeaponSimpleAttackVisualiser::Init(self, animations);
    restingZ_ = fakeArrow->LocalPosition().z;
}

void WeaponBowAttackVisualiser::StartAttackAnimation(IHittable* target) {
    WeaponSimpleAttackVisualiser::StartAttackAnimation(target);
    fakeArrow->SetActive(true);
    tween::Kill(fakeArrow.Get());
    const Vec3 place = fakeArrow->LocalPosition();
    fakeArrow->SetLocalPosition({place.x, place.y, restingZ_});
    tween::MoveLocal(*fakeArrow, tween::Axis::Z, restingZ_ + arrowMoveDepth, arrowMoveDuration);
}

void WeaponBowAttackVisualiser::InstantAttack(IHittable* target, Vec3 start, Vec3 end) {
    WeaponSimpleAttackVisualiser::InstantAttack(target, start, end);
    fakeArrow->SetActive(false);
}

void WeaponBowAttackVisualiser::ProjectileAttack(PlayerProjectile* projectile) {
    WeaponSimpleAttackVisualiser::ProjectileAttack(projectile);
    fakeArrow->SetActive(false);
}

// --- guns

void WeaponRangedAttackVisualiser::Init(SceneObject& self, CharacterAnimations& animations) {
    WeaponSimpleAttackVisualiser::Init(self, animations);
    trail.Init();
}

Vec3 WeaponRangedAttackVisualiser::GetShootPosition() const { return shootPoint->Position(); }

void WeaponRangedAttackVisualiser::InstantAttack(IHittable* target, Vec3 start, Vec3 end) {
    WeaponSimpleAttackVisualiser::InstantAttack(target, start, end);
    trail.DrawTrail(start, end, trailFadeTime);
    struck_ = end;
}

// The ray has to follow the muzzle, as the hero turns away before it has faded.
void WeaponRangedAttackVisualiser::OnAimed() {
    if (trail.GetColor().a > 0) trail.DrawTrail(shootPoint->Position(), struck_, 0);
}

// --- weapons that squirt

void WeaponMustardAttackVisualiser::Init(SceneObject& self, CharacterAnimations& animations) {
    WeaponSimpleAttackVisualiser::Init(self, animations);
    hitEffect->Object().SetParent(nullptr);
}

void WeaponMustardAttackVisualiser::OnDestroy() {
    if (hitEffect) Destroy(hitEffect->Object());
}

Vec3 WeaponMustardAttackVisualiser::GetShootPosition() const { return shootPoint->Position(); }

void WeaponMustardAttackVisualiser::OnAimed() {
    if (!target_) return;
    const Vec3 goal = target_->HitBone().Position();
    flowEffect->startLifetime = glm::distance(self_->Position(), goal) * distanceToDurationCoef;
    flowEffect->Object().LookAt(goal);
}

void WeaponMustardAttackVisualiser::StartAttackAnimation(IHittable* target) {
    target_ = target;
    OnAimed();
    WeaponSimpleAttackVisualiser::StartAttackAnimation(target);
    flowEffect->Play();
    SingletonTimer::AddTimer(hitEffectStartDelay, this, [this, held = InterfaceRef(target)] {
        if (!held) return;
        hitEffect->Object().SetPosition(held->HitBone().Position());
        hitEffect->Play();
    });
}

void WeaponMustardAttackVisualiser::InstantAttack(IHittable* target, Vec3 start, Vec3 end) {
    WeaponSimpleAttackVisualiser::InstantAttack(target, start, end);
    target_ = nullptr;
    SingletonTimer::AddTimer(hitEffectEndDelay, this, [this] { hitEffect->Stop(); });
}

// --- reloading

void WeaponThrowableReloadVisualisation::Init(SceneObject& self) {
    self_ = &self;
    initialScale_ = self.LocalScale();
}

void WeaponThrowableReloadVisualisation::SetAsEmpty() { self_->SetLocalScale(0); }

// Also empties the hand, as the time may be known a moment before SetAsEmpty is called.
void WeaponThrowableReloadVisualisation::AnimateReloading(float timeTillReload) {
    constexpr float kDelayPart = 0.3f, kGrowthPart = 0.3f;  // fractions of timeTillReload
    tween::Kill(self_.Get());
    SetAsEmpty();
    tween::Scale(*self_, initialScale_, timeTillReload * kGrowthPart)
        .SetDelay(timeTillReload * kDelayPart)
        .SetEase(Ease::OutElastic);
}

}  // namespace game
