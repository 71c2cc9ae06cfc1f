#include "game/enemies/modules/grenades_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/targeting.h"
#include "game/projectiles/grenades.h"

namespace game {
namespace {
constexpr float kGrenadeVisualSpawnTime = 1.5f;  // seconds after which an empty hand is filled at the latest
constexpr float kThrowReferenceTime = 1;         // seconds between two throws at animator speed 1
constexpr float kGrowsAfter = 0.5f;              // fraction of the time between two throws
}  // namespace

// --- for everything that is thrown

void GrenadesAttackModBase::OnStarted() {
    TimedConeAttackModFsm::OnStarted();
    noAimAnimation = true;
    if (animator_) animator_->On("Release").Add<&GrenadesAttackModBase::Throw>(this);
}

void GrenadesAttackModBase::OnFrame() {
    handEmpty_ = curGrenade_ ? 0 : handEmpty_ + Time::Delta();
    if (handEmpty_ > kGrenadeVisualSpawnTime) FillHand();
}

// The grenade is kinematic in the hand. Otherwise it would stay behind when the thrower is pushed.
void GrenadesAttackModBase::FillHand() {
    if (curGrenade_ || OwnerDied()) return;
    curGrenade_ = &SpawnGrenade(*grenadePrefab, *spawnPoint);
    curGrenade_->GetComponent<Rigidbody>()->SetKinematic(true);
}

void GrenadesAttackModBase::Act(float delta) {
    if (!std::exchange(animationSet_, true) && animator_) {
        startAnimatorSpeed_ = animator_->speed;
        if (BetweenShootsDelay() > 0.01f) animator_->speed = kThrowReferenceTime / BetweenShootsDelay();
    }
    if (const ITarget* target = targeting_->GetTarget()) lastTargetPosition_ = target->Position();
    TimedConeAttackModFsm::Act(delta);
}

void GrenadesAttackModBase::Interrupt() {
    TimedConeAttackModFsm::Interrupt();
    if (std::exchange(animationSet_, false) && animator_) animator_->speed = startAnimatorSpeed_;
}

void GrenadesAttackModBase::Throw() {
    if (OwnerDied() || OwnerStunned()) return;
    FillHand();
    GrenadeBase& grenade = *curGrenade_;
    curGrenade_ = nullptr;
    LaunchGrenade(grenade, spawnPoint->Position(), lastTargetPosition_ - kUp * grenadeGroundOffset, Damage(),
                  GrenadeSpeed());
    SingletonTimer::AddTimer<&GrenadesAttackModBase::FillHand>(BetweenShootsDelay() * kGrowsAfter, this);
}

void GrenadesAttackModBase::LaunchGrenade(GrenadeBase& grenade, Vec3 start, Vec3 target, float damage,
                                          float speed) const {
    tween::Kill(&grenade.Object());
    grenade.Object().SetActive(true);
    grenade.Object().SetParent(nullptr);
    grenade.Object().SetLocalScale(1);
    grenade.GetComponent<Rigidbody>()->SetKinematic(false);
    grenade.LaunchWithDamage(&Object(), {target, start, &Object()}, damage, speed,
                             targeting_->TargetsRoleMask);
}

// A mortar's shell is hidden until it flies.
GrenadeBase& GrenadesAttackModBase::SpawnGrenade(const Template& prefab, SceneObject& hand) {
    SceneObject& grenade = Instantiate(prefab, &hand);
    grenade.SetActive(false);
    return *grenade.GetComponent<GrenadeBase>();
}

// --- grenades

void GrenadesAttackModData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    row.Read("GrenadesDamage", Damage);
    row.Read("GrenadesGrenadeSpeed", GrenadeSpeed);
}

void GrenadesAttackModFSM::OnFrame() {
    GrenadesAttackModBase::OnFrame();
    // Smoke hides the grenade together with the enemy.
    if (curGrenade_ && skinHost_) curGrenade_->Object().SetActive(skinHost_->BodyRenderer().Enabled());
}

// A grenade that is still growing or shrinking gets its full size at once.
void GrenadesAttackModFSM::Enable() {
    GrenadesAttackModBase::Enable();
    if (!curGrenade_) return;
    tween::Kill(&curGrenade_->Object());
    curGrenade_->Object().SetLocalScale(startScale_);
}

void GrenadesAttackModFSM::Disable() {
    GrenadesAttackModBase::Disable();
    if (!curGrenade_) return;
    tween::Kill(&curGrenade_->Object());
    tween::Scale(curGrenade_->Object(), 0, 0.5f).SetEase(Ease::OutCirc);
}

GrenadeBase& GrenadesAttackModFSM::SpawnGrenade(const Template& prefab, SceneObject& hand) {
    SceneObject& grenade = Instantiate(prefab, &hand);
    startScale_ = grenade.LocalScale();
    grenade.SetLocalScale(0);
    tween::Scale(grenade, startScale_, BetweenShootsDelay() * kGrowsAfter)
        .SetEase(Ease::OutElastic, 1.3f, 0.5f);
    return *grenade.GetComponent<GrenadeBase>();
}

}  // namespace game
