#include "game/enemies/body/damage_effects.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"

namespace game {
namespace {
constexpr Vec3 kDeathSplash{-167.637f, 110, -157};  // rotation of the blood of the last hit, in degrees
constexpr float kEffectSeconds = 2;
constexpr float kEffectLead = 0.1f;  // seconds from the effect's start until the body is hidden
}  // namespace

// --- blood

void EffectsOnDamage::OnStarted() {
    if (!pivot) pivot = &Object();
    if (ownEffect) ownEffect->Object().SetActive(false);
    if (Damageable* damageable = GetComponent<Damageable>()) {
        damageable->EventDamage.Add<&EffectsOnDamage::OnDamage>(this);
        damageable->EventDeath.Add<&EffectsOnDamage::OnDeath>(this);
    }
}

void EffectsOnDamage::OnDamage(Component*, IHittable*, float, Vec3) {
    if (!Enabled()) return;
    if (ownEffect) {
        ownEffect->Object().SetActive(true);
        ownEffect->Play();
    } else if (pivot) {
        PSPool::Play(blood, pivot->Position(), pivot->Rotation());
    }
}

void EffectsOnDamage::OnDeath(Component*, IHittable*, float, Vec3) {
    if (!Enabled()) return;
    if (!ownEffect) {
        if (pivot) PSPool::Play(blood, pivot->Position(), FromEuler(kDeathSplash));
        return;
    }
    SceneObject& effect = ownEffect->Object();
    effect.SetActive(true);
    effect.SetParent(nullptr);
    effect.SetRotation(FromEuler(kDeathSplash));
    effect.SetLocalScale(1);
    ownEffect->Play();
    Destroy(effect, kEffectSeconds);
}

void EffectsOnDeath::OnStarted() {
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&EffectsOnDeath::OnDeath>(this);
}

void EffectsOnDeath::OnDeath(Component*, IHittable*, float, Vec3) {
    if (!Enabled()) return;
    if (hideBody) SingletonTimer::AddTimer(kEffectLead, this, [this] { Object().SetLocalScale(0); });
    if (!deathEffectPrefab) return;
    SceneObject& effect =
        Instantiate(*deathEffectPrefab, nullptr, {Object().Position() + effectShift, kNoRotation});
    if (ParticleSystem* particles = effect.GetComponent<ParticleSystem>()) particles->Play();
    Destroy(effect, kEffectSeconds);
}

// --- sounds

void SoundsOnDamage::OnStarted() {
    if (Damageable* damageable = GetComponent<Damageable>()) {
        damageable->EventDamage.Add<&SoundsOnDamage::OnDamage>(this);
        damageable->EventDeath.Add<&SoundsOnDamage::OnDeath>(this);
    }
}

void SoundsOnDamage::OnDamage(Component*, IHittable*, float, Vec3) {
    AudioManager::PlayAtPosition(onHit, Object().Position());
}

void SoundsOnDamage::OnDeath(Component*, IHittable*, float, Vec3) {
    AudioManager::PlayAtPosition(onDeath, Object().Position());
}

// --- things

void DisableObjectsOnDeath::OnStarted() {
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&DisableObjectsOnDeath::OnDeath>(this);
}

void DisableObjectsOnDeath::DisableObjects() {
    for (const Ref<SceneObject>& object : disabledObjects)
        if (object) object->SetActive(false);
}

}  // namespace game
