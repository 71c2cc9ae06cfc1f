#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/time_manager.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// What is seen and heard when something happens, such as a strike, a shot or a hit. A setting holds one of
// the classes below.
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
    float soundDelay = 0;  // seconds; below 0.25 the sound plays at once
    AudioPlace effectAudio = AudioPlace::None;

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

// Plays the sound, and starts particles that are in the scene already.
class EffectNoInstantiate : public SoundEffect {
public:
    Ref<ParticleSystem> effectInGame;

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

// The particles point away from the origin along the ground, and keep that direction while the origin turns.
class EffectNoInstantiateAlongGround final : public EffectNoInstantiate, public ILateUpdateListener {
public:
    void PlayHere(SceneObject& effectOriginateTransform) override;
    void OnLateUpdate(float delta) override;

private:
    Quat initialAngle_{1, 0, 0, 0};  // in the world
};

// Plays the sound, and creates particles that are destroyed two seconds later.
class EffectWithInstantiate final : public SoundEffect {
public:
    const Template* effectPrefab = nullptr;
    bool placeLocally = false;       // the particles move with the origin
    bool doesEffectRotates = false;  // the particles face in the origin's direction

    void PlayHere(SceneObject& effectOriginateTransform) override;
};

}  // namespace game
