#include "game/core/boot/boot_game.h"

#include "engine/scene/world.h"
#include "game/core/boot/loading_screen.h"
#include "game/core/boot/quality_setup.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/pellum.h"

namespace game {

void BootGame(World& world, BootOptions options) {
    Pellum::config.appKey = "pindrel";
    Pellum::config.language = options.language;
    GameStart::options = std::move(options);
    Pellum::config.remoteConfigUpdated.Remove<&RemoteConfigInitter::RemoteConfigInit>();
    Pellum::config.remoteConfigUpdated.Add<&RemoteConfigInitter::RemoteConfigInit>();
    Pellum::init();
    world.LoadScene(kGameLoading);
}

void GameStart::OnStarted() { StartRoutine(Run()); }

Routine GameStart::Run() {
    co_await Until([] { return Pellum::isInitialized; });
    if (options.withLoadingScreen) {
        World::Current().LoadScene(kLoadingScreen);
    } else {
        QualityLevelSetup::ApplyStoredQuality();
        options.startLevels();
    }
}

}  // namespace game
