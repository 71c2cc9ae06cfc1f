#pragma once
#include <string>

namespace game {

// Remembers which parts of the game have started their saved data afresh after the application was updated.
// Only the first two numbers of the version make an update: 1.4.0 and 1.4.7 are one.
class GameUpdateService {
public:
    enum class GameService { LevelManager, PlayerInventory, AdaptiveDifficultyCalculator, LastGameService };

    static inline std::string applicationVersion = "1.0.0";  // the game's; it stands here alone

    // Whether the saved game is up to date: nobody needs to start afresh.
    static bool GameUpdated();
    static bool IsServiceNeedUpdate(GameService service);
    static void CommitUpdate(GameService service);  // after it has started afresh

    // The saved game comes from elsewhere, and was last played with this version.
    static void TakeVersion(const std::string& version);
};

}  // namespace game
