#pragma once
#include <string>

namespace game {

// Remembers which parts of the game have started their saved data afresh after the application was updated.
// Only the first two numbers of the version make an update: 1.4.0 and 1.4.7 count as the same.
class GameUpdateService {
public:
    enum class GameService { LevelManager, PlayerInventory, AdaptiveDifficultyCalculator, LastGameService };

    static inline std::string applicationVersion = "1.0.0";  // the game's version; defined only here

    // Whether the saved game is up to date, so that no service has to start its data afresh.
    static bool GameUpdated();
    static bool IsServiceNeedUpdate(GameService service);
    static void CommitUpdate(GameService service);  // called when the service has started afresh

    // Called when the player's copy from another computer replaced the saved game: the copy was last
    // played with `version`.
    static void TakeVersion(const std::string& version);
};

}  // namespace game
