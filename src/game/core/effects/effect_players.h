#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/time_manager.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// How something shows that it happens: at a strike, a shot, a hit. A setting holds one of the kinds below.
class IEffect : public Tracked {
public:
    virtual void PlayHere(SceneObject& effectOriginateTransform) = 0;
};

class NoEffect final : public IEffect {
public:
    void PlayHere(SceneObject&) override {}
};

class SoundEffect : public IEffect {
public:
    float soundDelay = 0;  // seconds; below a quarter it is not waited for
    AudioPlace effectAudio = AudioPlace::None;

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

// Also starts particles that are in the scene already.
class EffectNoInstantiate : public SoundEffect {
public:
    Ref<ParticleSystem> effectInGame;

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

// The particles point away from the origin along the ground, and go on doing so while the origin turns.
class EffectNoInstantiateAlongGround final : public EffectNoInstantiate, public ILateUpdateListener {
public:
    void PlayHere(SceneObject& effectOriginateTransform) override;
    void OnLateUpdate(float delta) override;

private:
    Quat initialAngle_{1, 0, 0, 0};  // in the world
};

// Also makes particles of its own, which are gone two seconds later.
class EffectWithInstantiate final : public SoundEffect {
public:
    const Template* effectPrefab = nullptr;
    bool placeLocally = false;       // they move with the origin
    bool doesEffectRotates = false;  // they look where the origin looks

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

}  // namespace game
