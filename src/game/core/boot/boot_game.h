#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class World;
}

namespace game {

// What all levels share: windows, currency counters, pooled effects and sounds. It is loaded beside each
// level that has an entrance and beside the tower's hub; no other scene has windows. The HUD is in each
// level's own scene.
inline constexpr const char* kCoreScene = "CoreScene";
// Where the game begins, and begins anew after a reset.
inline constexpr const char* kGameLoading = "GameLoading";

struct BootOptions {
    std::string language = "en";        // the player's
    bool withLoadingScreen = true;      // off: straight to the levels
    std::function<void()> startLevels;  // loads the level, or the tower's hub, where play begins
};

// Starts the publisher's services, then the game: what outlives the scenes, the loading screen with the
// checks behind it, and the levels. The caller has opened the store, set PlayerFolder(), and told the world
// how to build the scenes of the start.
void BootGame(World& world, BootOptions options);

// Waits, with an empty screen, until the publisher's services run.
class GameStart final : public Component {
public:
    static inline BootOptions options;

    void OnStarted() override;

private:
    Routine Run();
};

}  // namespace game
