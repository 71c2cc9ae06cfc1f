#include "game/core/effects/effect_players.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kShortestDelay = 0.25f;    // seconds; with a shorter delay the sound plays at once
constexpr float kInstanceLifetime = 2.0f;  // seconds
}  // namespace

void SoundEffect::PlayHere(SceneObject& origin) {
    if (effectAudio == AudioPlace::None) return;
    if (soundDelay < kShortestDelay) {
        AudioManager::PlayAtPosition(effectAudio, origin.Position());
        return;
    }
    // Plays where the origin is after the delay, or where it was before, if it is destroyed meanwhile.
    SingletonTimer::AddTimer(soundDelay,
                             [place = effectAudio, origin = Ref(&origin), last = origin.Position()] {
                                 AudioManager::PlayAtPosition(place, origin ? origin->Position() : last);
                             });
}

void EffectNoInstantiate::PlayHere(SceneObject& origin) {
    SoundEffect::PlayHere(origin);
    if (effectInGame) effectInGame->Play();
}

void EffectNoInstantiateAlongGround::PlayHere(SceneObject& origin) {
    EffectNoInstantiate::PlayHere(origin);
    if (!effectInGame) return;
    SceneObject& particles = effectInGame->Object();
    initialAngle_ = LookRotation(SetY(particles.Position() - origin.Position(), 0));
    particles.SetRotation(initialAngle_);
    TimeManager::RemoveLateUpdateListener(this);  // once is enough, however often it plays
    TimeManager::AddLateUpdateListener(this);
}

void EffectNoInstantiateAlongGround::OnLateUpdate(float) {
    if (effectInGame) {
        effectInGame->Object().SetRotation(initialAngle_);
    } else {
        TimeManager::RemoveLateUpdateListener(this);
    }
}

void EffectWithInstantiate::PlayHere(SceneObject& origin) {
    SoundEffect::PlayHere(origin);
    if (!effectPrefab) return;
    SceneObject& made = Instantiate(*effectPrefab, placeLocally ? &origin : nullptr);
    made.SetPosition(origin.Position());
    if (doesEffectRotates) made.SetRotation(LookRotation(origin.Forward()));
    if (auto* particles = made.GetComponentInChildren<ParticleSystem>()) particles->Play();
    Destroy(made, kInstanceLifetime);
}

}  // namespace game
