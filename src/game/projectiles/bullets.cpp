#include "game/projectiles/bullets.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_manager.h"
#include "game/projectiles/blast.h"

namespace game {
namespace {
constexpr float kBurstScale = 1.35f;
constexpr float kBurstTime = 0.15f;  // seconds
}  // namespace

void BulletProjectileBase::Launch(SceneObject* owner, Vec3 direction, float damage, float flightSpeed,
                                  UnitRole targetsRoleMask, float lifetime) {
    TargetRoleMask = targetsRoleMask;
    damage_ = damage;
    lifetimeRemaining_ = lifetime;
    Launch(owner, direction, flightSpeed);
}

float BulletProjectileBase::GetFlyTime(Vec3 startPos, Vec3 endPos) const {
    return FlightSpeed > 0 ? glm::distance(startPos, endPos) / FlightSpeed : 0;
}

void BulletProjectileBase::HideFor(float seconds) {
    const auto show = [this](bool shown) {
        for (MeshRenderer* part : Object().GetComponentsInChildren<MeshRenderer>()) part->SetEnabled(shown);
        if (TrailRenderer* trail = GetComponent<TrailRenderer>()) trail->SetEnabled(shown);
    };
    show(false);
    SingletonTimer::AddTimer(seconds, this, [this, show] {
        if (Enabled()) show(true);  // a spent bullet stays hidden
    });
}

void BulletProjectileBase::GeneralUpdate(float deltaTime) {
    lifetimeRemaining_ = std::max(lifetimeRemaining_ - deltaTime, 0.0f);
    if (lifetimeRemaining_ == 0) Destroy(Object());
}

void BulletProjectileBase::OnTriggerCollision(Collider& other) {
    if (&other.Object() == Owner) return;
    const Vec3 center = Object().Position();
    blast::Strike({center, damageRadius, damageMask}, BreakSource::FromShooting, [&](ITarget& unit) {
        if (!IsHittableRole(unit.Role())) return;
        unit.GetHit(HitType::Projectile, this, damage_, hitImpulse * Normalized(unit.Position() - center));
    });
    if (!Reflected()) DisableProjectile();
}

void BulletProjectileBase::DisableProjectile() {
    if (!Enabled()) return;
    SetEnabled(false);
    Destroy(Object(), destroyTime);
}

// --- how each kind vanishes

void BulletProjectile::DisableProjectile() {
    BulletProjectileBase::DisableProjectile();
    for (const Ref<Renderer>& renderer : immediateDisableRenderers) renderer->SetEnabled(false);
    for (const Ref<Renderer>& renderer : scaleDisableRenderers)
        tween::Scale(renderer->Object(), kBurstScale, kBurstTime).OnComplete(renderer.Get(), [renderer] {
            renderer->SetEnabled(false);
        });
    if (projectileEffect) projectileEffect->StopAndClear();
}

void BulletProjectileWithFx::DisableProjectile() {
    hitFx->Object().SetParent(nullptr);
    hitFx->Play();
    if (audioPlace != AudioPlace::None) AudioManager::PlayAtPosition(audioPlace, Object().Position());
    Destroy(hitFx->Object(), hitFx->MainDuration());
    BulletProjectile::DisableProjectile();
}

void LaserProjectile::DisableProjectile() {
    BulletProjectileBase::DisableProjectile();
    visual->SetActive(false);
    projectileHitEffect->Play();
}

}  // namespace game
