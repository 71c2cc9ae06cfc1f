#include "templates/core/boot/game_objects.h"

#include "engine/scene/scene.h"
#include "engine/sound/audio_source.h"
#include "game/base/input_provider.h"
#include "game/base/routines.h"
#include "game/base/time_manager.h"
#include "game/base/timer_service.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/config/remote_config.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localize_manager.h"
#include "game/economy/economy_assets.h"
#include "game/events/framework/event_controllers.h"
#include "templates/core/effects/shared_effects.h"
#include "templates/widgets/shared_screens.h"

namespace game {
namespace {
constexpr int kEmitters = 32;  // sounds at once

void AddEmitter(SceneObject& object) {
    object.AddComponent<AudioSource>();
    object.AddComponent<AudioEmitter>();
}
}  // namespace

void AddPersistentObject(Scene& scene) {
    SceneObject& game = scene.Create("Game");
    game.AddComponent<DontDestroyOnLoad>();
    game.AddComponent<CoroutineHost>();
    game.AddComponent<GameInputProvider>();
    game.AddComponent<GameStateManager>();
    game.AddComponent<CloudSaveManager>();
    game.AddComponent<RemoteConfigInitter>([](RemoteConfigInitter& config) {
        config.loadHeroesUpgradeCost = [](const std::string& table) {
            EconomyAssets::Shared().heroesUpgradeCost.FromJSON(table);
        };
    });
    game.AddComponent<TeslaEventController>();
    game.AddComponent<IceBaseEventController>();
    game.AddComponent<LiveEventAnswers>();
    AddEmitter(game);
    game.AddComponent<MusicPlayer>();
}

void AddSceneServices(Scene& scene) {
    SceneObject& services = scene.Create("Services");
    services.AddComponent<SingletonTimer>();
    services.AddComponent<TimeManager>();
}

void AddEffectsAndSounds(Scene& scene) {
    SceneObject& effects = scene.Create("Effects");
    effects.SetPosition({0, 0, -1000});  // where nobody sees the first bursts; the ground holds them up
    effects.AddComponent<PSPool>([](PSPool& pool) { pool.particlesPools = SharedEffects(); });

    scene.Create("Ears").AddComponent<AudioListener>();
    SceneObject& sounds = scene.Create("Sounds");
    for (int i = 0; i < kEmitters; ++i) AddEmitter(sounds.AddChild("Emitter"));
    sounds.AddComponent<AudioManager>();
}

void BuildCoreScene(Scene& scene) {
    SceneObject& services = scene.Create("Shared services");
    services.AddComponent<LocalizeManager>();
    services.AddComponent<SingletonHaptic>();
    AddEffectsAndSounds(scene);
    AddSharedScreens(scene);
}

}  // namespace game
