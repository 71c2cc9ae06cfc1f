#include "game/projectiles/grenades.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/mesh_utils.h"
#include "game/character/character.h"
#include "game/core/play/flat_heights.h"
#include "game/core/sound/audio_manager.h"
#include "game/projectiles/blast.h"
#include "game/widgets/world/level_timer.h"

namespace game {
namespace {
constexpr int kCircleCorners = 24;
constexpr float kCircleTime = 0.3f;  // seconds in which the circle that marks the blast's reach grows
constexpr float kEffectTime = 4;     // seconds until an explosion's particles are surely gone
}  // namespace

// --- the throw

void GrenadeProjectile::LaunchGrenade(SceneObject* owner, const ProjectileInfo& info, float flightSpeed,
                                      UnitRole targetRoleMask) {
    flightSpeed_ = flightSpeed;
    TargetRoleMask = targetRoleMask;
    path_.emplace(info.LaunchPoint, info.TargetPosition, pathHeightMod);
    Launch(owner);
}

void GrenadeProjectile::FlightUpdate(float deltaTime) {
    if (!path_) return;
    Object().SetPosition(path_->Tick(deltaTime, flightSpeed_));
    if (!path_->Finished()) return;
    Landed = true;
    path_.reset();
    EventLanded();
}

void GrenadeBoss::FlightUpdate(float deltaTime) {
    GrenadeBase::FlightUpdate(deltaTime);
    if (!Landed) Object().SetRotation(Object().Rotation() * FromEuler(flyRotation * deltaTime));
}

void MortarBomb::LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage,
                                  float flightSpeed, UnitRole targetRoleMask) {
    GrenadeBase::LaunchWithDamage(owner, info, damage, flightSpeed, targetRoleMask);
    AudioManager::PlayAtPosition(AudioPlace::Shoot_Mortare, Object().Position());
}

void MortarBomb::FlightUpdate(float deltaTime) {
    const Vec3 before = Object().Position();
    GrenadeBase::FlightUpdate(deltaTime);
    const Vec3 way = Object().Position() - before;
    if (glm::length(way) > kShortestDirection) Object().SetRotation(LookRotation(way));
}

// --- the explosion

void GrenadeBase::LaunchWithDamage(SceneObject* owner, const ProjectileInfo& info, float damage,
                                   float flightSpeed, UnitRole targetRoleMask) {
    damage_ = damage;
    EventLanded.AddOnce<&GrenadeBase::Land>(this);
    LaunchGrenade(owner, info, flightSpeed, targetRoleMask);
}

void GrenadeBase::OnStarted() {
    SceneObject& circle = Object().AddChild("Circle");
    circle.SetActive(false);
    circle.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.Set(MeshUtils::GetCircleMesh(explosionRadius, kCircleCorners), circleMaterial);
        renderer.castsShadows = false;
    });
    circle_ = &circle;
}

void GrenadeBase::Land() {
    explodeTimer_ = SingletonTimer::AddTimer<&GrenadeBase::Explode>(timeToExplode, this);
    if (UITimerManager::instance)
        UITimerManager::AddTimer<UITimer>(Object().Position() + kUp * uiTimerOffset, explodeTimer_)
            .SetupVisual(false, true, false, timerColor);
    // Most grenades are thrown a little into the floor. They stay there, and the circle lies flat on it.
    GetComponent<Rigidbody>()->Teleport(Object().Position());
    circle_->SetActive(true);
    circle_->SetPosition(SetY(Object().Position(), flat::kLight));
    circle_->SetRotation(kNoRotation);
    circle_->SetLocalScale(0);
    tween::Scale(*circle_, 1, kCircleTime).SetEase(Ease::OutQuart);
}

void GrenadeBase::OnTriggerCollision(Collider& other) {
    if (Landed || !Character::instance || &other.Object() != &Character::instance->Object()) return;
    Object().SetPosition(other.Object().Position());
    Explode();
}

void GrenadeBase::Explode() {
    SetEnabled(false);  // so that later contacts are ignored
    const Vec3 center = Object().Position();
    if (explosionVfx) {
        SceneObject& effect = Instantiate(*explosionVfx, nullptr, {center + kUp * (Landed ? fxUpOffset : 0)});
        if (auto* particles = effect.GetComponent<ParticleSystem>()) particles->Play();
        Destroy(effect, kEffectTime);
    }
    AudioManager::PlayAtPosition(AudioPlace::ExplosionGrenadeBoss, center);
    blast::Strike({center, explosionRadius, explosionMask}, BreakSource::FromExplosion, [&](ITarget& unit) {
        if (IsHittableRole(unit.Role()))
            unit.GetHit(HitType::UnreflectableDirect, this, damage_, Normalized(unit.Position() - center));
    });
    EventExploded();
    Destroy(Object());
}

}  // namespace game
