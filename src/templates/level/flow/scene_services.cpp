#include "templates/level/flow/scene_services.h"

#include "engine/scene/scene.h"
#include "engine/sound/audio_source.h"
#include "game/base/time_manager.h"
#include "game/base/timer_service.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "templates/core/effects/shared_effects.h"

namespace game {

void AddEmitter(SceneObject& object) {
    object.AddComponent<AudioSource>();
    object.AddComponent<AudioEmitter>();
}

void AddSceneServices(Scene& scene) {
    SceneObject& services = scene.Create("Services");
    services.AddComponent<SingletonTimer>();
    services.AddComponent<TimeManager>();
}

void AddEffectsAndSounds(Scene& scene) {
    SceneObject& effects = scene.Create("Effects");
    // Far away, since the pool plays each effect once at the start. Putting it below the floor would not hide
    // the particles, as they stay above the floor.
    effects.SetPosition({0, 0, -1000});
    effects.AddComponent<PSPool>([](PSPool& pool) { pool.particlesPools = SharedEffects(); });

    scene.Create("Ears").AddComponent<AudioListener>();
    SceneObject& sounds = scene.Create("Sounds");
    constexpr int kEmitters = 32;  // sounds that can play at the same time
    for (int i = 0; i < kEmitters; ++i) AddEmitter(sounds.AddChild("Emitter"));
    sounds.AddComponent<AudioManager>();
}

}  // namespace game
