#include "game/modes/tesla/tesla_generator.h"

#include "engine/core/random.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_content/props/doors.h"

namespace game {
namespace {
constexpr float kPowerDownDelay = 0.5f;  // seconds, like the next
constexpr float kDebrisTime = 3;
}  // namespace

void TeslaGenerator::OnCreated() {
    if (!wiresRoot) return;
    for (MeshRenderer* wire : wiresRoot->GetComponentsInChildren<MeshRenderer>(true)) wires_.push_back(wire);
}

void TeslaGenerator::OnStarted() {
    Gameplay::EventLost.Add<&TeslaGenerator::StopHum>(this);
    if (electricParticle) electricParticle->Play();
    Stand(true);
    LoosenParts(false);
}

void TeslaGenerator::OnDestroyed() { StopHum(); }
void TeslaGenerator::StopHum() { AudioManager::Stop(std::exchange(audioEmitter_, nullptr)); }

// --- in use or not

std::vector<EnemyFSM*> TeslaGenerator::LivingGuards() const {
    std::vector<EnemyFSM*> guards;
    for (const Ref<EnemyFSM>& guard : associatedEnemies)
        if (guard && !guard->Died()) guards.push_back(guard.Get());
    return guards;
}

void TeslaGenerator::Disable() {
    EnemyCollection::RemoveEnemies(LivingGuards());
    isActive_ = false;
    if (door) door->PowerOn();
    ShowFeed(false);
}

void TeslaGenerator::Activate() {
    EnemyCollection::AddEnemies(LivingGuards());
    EnemyCollection::AddLevelTarget(*this);
    isActive_ = true;
    if (door) door->PowerOff();
    ShowFeed(true);
    audioEmitter_ = AudioManager::PlayAtPosition(AudioPlace::Tesla_Generator, Object().Position(), true);
}

void TeslaGenerator::ShowFeed(bool active) {
    const std::shared_ptr<Material>& paint = active ? activeWireMat : disabledWireMat;
    for (const Ref<MeshRenderer>& wire : wires_)
        if (wire && paint) wire->SetSharedMaterials({paint});
    if (!shieldFX) return;
    if (active) {
        shieldFX->Play();
    } else {
        shieldFX->Stop();
    }
}

// --- its end

// Ignores hits before the generator is active. If it were destroyed too early, the boss would never lose the
// shield that it feeds later.
void TeslaGenerator::TakeHit(const Hit&) {
    if (isActive_) BlowUp();
}

void TeslaGenerator::BlowUp() {
    isActive_ = false;
    EnemyCollection::RemoveLevelTarget(*this);
    const Vec3 toHero = Normalized(SetY(HeroPlace() - Object().Position(), 0));
    Stand(false);
    if (electricParticle) electricParticle->Stop();
    if (explosionParticle) explosionParticle->Play();
    LoosenParts(true);
    StopHum();
    AudioManager::PlayAtPosition(AudioPlace::Explosion, Object().Position());
    SingletonTimer::AddTimer(kPowerDownDelay, this, [this] {
        AudioManager::PlayAtPosition(AudioPlace::Power_Down, Object().Position());
    });
    ThrowParts(toHero);
    EventDestroyed();
    ShowFeed(false);
    SingletonTimer::AddTimer(kDebrisTime, this, [this] { LoosenParts(false); });
}

void TeslaGenerator::Stand(bool stands) {
    if (collider) collider->SetEnabled(stands);
    if (navMeshObstacle) navMeshObstacle->SetEnabled(stands);
    if (animator) animator->SetEnabled(stands);
    if (fieldOfViewBlock) fieldOfViewBlock->SetEnabled(stands);
}

void TeslaGenerator::LoosenParts(bool loose) {
    for (const Ref<Collider>& part : generatorPartsColliders) part->SetEnabled(loose);
    for (const Ref<Rigidbody>& part : generatorParts) part->SetKinematic(!loose);
}

void TeslaGenerator::ThrowParts(Vec3 toHero) {
    for (const Ref<Rigidbody>& part : generatorParts)
        part->AddImpulse(SetY(Random::InsideUnitSphere(), 0) * randomForce - toHero * blowRange);
}

}  // namespace game
