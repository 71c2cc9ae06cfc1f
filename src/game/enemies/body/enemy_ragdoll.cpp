#include "game/enemies/body/enemy_ragdoll.h"

#include "engine/animation/ragdoll.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/timer_service.h"
#include "game/base/vector_ext.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/damageable.h"

namespace game {
namespace {
constexpr float kHideDelay = 0.1f;    // seconds until a body with `noBody` vanishes
constexpr float kHoldsOn = 0.2f;      // seconds before a dead enemy's hands let go of his weapon
constexpr float kWeaponSolid = 0.3f;  // seconds from the death until the weapon collides with anything
constexpr float kWeaponFlight = 2;    // times the body's velocity: how fast a dropped weapon flies off
constexpr float kFastestWeapon = 3;   // m/s, so that a dropped weapon stays in the level
constexpr float kTopples = 150;       // degrees a second, so that a dropped shield doesn't stay upright
}  // namespace

void EnemyRagdoll::OnCreated() {
    skinHost_ = GetComponent<EnemySkinHost>();
    body_ = GetComponent<Rigidbody>();
    collider_ = GetComponent<Collider>();
    if (skinHost_)
        for (const Ref<Rigidbody>& limb : skinHost_->Ragdoll().Bodies())
            if (limb) limb->SetAngularDrag(angularDragValue);
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&EnemyRagdoll::OnDeath>(this);
}

void EnemyRagdoll::SwitchLivingBody(bool on) {
    if (collider_) collider_->SetEnabled(on);
    if (!body_) return;
    if (!on) body_->SetVelocity(kZero);
    body_->SetKinematic(!on);
}

void EnemyRagdoll::EnableRagdoll(Vec3 impulse) {
    if (noBody) SingletonTimer::AddTimer(kHideDelay, this, [this] { Object().SetLocalScale(0); });
    SwitchLivingBody(false);
    if (skinHost_) skinHost_->Ragdoll().GoLimp(impulse);
    tween::Kill(&Object());
}

void EnemyRagdoll::DisableRagdoll() {
    if (skinHost_) skinHost_->Ragdoll().StandUp();
    SwitchLivingBody(true);
}

void EnemyRagdoll::Freeze() {
    if (skinHost_) skinHost_->Ragdoll().Freeze();
}

void EnemyRagdoll::Unfreeze() {
    if (skinHost_) skinHost_->Ragdoll().GoLimp();
}

void EnemyRagdoll::SetBonesKinematic(bool kinematic) {
    if (!skinHost_) return;
    for (const Ref<Rigidbody>& bone : skinHost_->Ragdoll().Bodies())
        if (bone) bone->SetKinematic(kinematic);
}

void EnemyRagdoll::EnableColliders() {
    if (!skinHost_) return;
    Ragdoll& ragdoll = skinHost_->Ragdoll();
    ragdoll.SetSolid(true);
    for (const Ref<Collider>& collider : ragdoll.Colliders())
        if (collider) collider->SetEnabled(true);
}

void EnemyRagdoll::DisableColliders() {
    if (!skinHost_) return;
    Ragdoll& ragdoll = skinHost_->Ragdoll();
    ragdoll.SetSolid(false);
    for (const Ref<Collider>& collider : ragdoll.Colliders())
        if (collider) collider->SetEnabled(false);
}

bool EnemyRagdoll::IsCollidersEnabled() const {
    if (!skinHost_) return false;
    const auto& colliders = skinHost_->Ragdoll().Colliders();
    return !colliders.empty() && colliders.front() && colliders.front()->Enabled();
}

void EnemyRagdoll::OnDeath(Component*, IHittable*, float, Vec3 impulse) {
    EnableRagdoll(impulse);
    StartRoutine(DropWeapons());
}

void EnemyRagdoll::ReleaseWeapons(Vec3 velocity) {
    if (!skinHost_) return;
    for (const Ref<Rigidbody>& weapon : skinHost_->weapons) {
        if (!weapon || !weapon->IsKinematic()) continue;
        weapon->Object().SetParent(nullptr);
        weapon->SetEnabled(true);
        weapon->SetKinematic(false);
        weapon->SetVelocity(ClampLength(velocity, kFastestWeapon));
        weapon->SetAngularVelocity(weapon->Object().Right() * kTopples);
    }
}

Routine EnemyRagdoll::DropWeapons() {
    float untilSolid = kWeaponSolid;
    if (!instantWeaponDetachment) {
        co_await Seconds(kHoldsOn);
        untilSolid -= kHoldsOn;
    }
    if (!skinHost_) co_return;
    ReleaseWeapons(skinHost_->RootBone().Velocity() * kWeaponFlight);
    co_await Seconds(untilSolid);
    for (const Ref<Rigidbody>& weapon : skinHost_->weapons)
        if (Collider* collider = weapon ? weapon->GetComponent<Collider>() : nullptr)
            collider->SetEnabled(true);
}

void RagdollController::Switch(bool falls) {
    for (Rigidbody* part : Object().GetComponentsInChildren<Rigidbody>(true)) {
        part->SetDetectsCollisions(falls);
        part->SetKinematic(!falls);
    }
}

}  // namespace game
