#include "templates/boot/game_objects.h"

#include "engine/scene/scene.h"
#include "game/base/input_provider.h"
#include "game/base/routines.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/config/remote_config.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localize_manager.h"
#include "game/economy/economy_assets.h"
#include "game/events/framework/event_controllers.h"
#include "templates/boot/screens.h"
#include "templates/level/flow/scene_services.h"

namespace game {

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
    for (const auto& event : LiveEvent::All()) event->AddController(game);
    game.AddComponent<LiveEventAnswers>();
    AddEmitter(game);
    // The music is only a little quieter in menus than in play.
    game.AddComponent<MusicPlayer>([](MusicPlayer& music) {
        music.volumeMinK = 0.8f;
        for (const auto& event : LiveEvent::All())
            for (const LevelFlowType flow : {event->Known().levels, event->Known().hub})
                music.musicFlows.push_back({flow, event->Music()});
    });
}

void BuildCoreScene(Scene& scene) {
    SceneObject& services = scene.Create("Shared services");
    services.AddComponent<LocalizeManager>();
    services.AddComponent<SingletonHaptic>();
    AddEffectsAndSounds(scene);
    AddSharedScreens(scene);
}

}  // namespace game
