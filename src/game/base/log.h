#pragma once
#include <string_view>

#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// The game's chatter about itself. Silent unless a developer sets `shown`; nothing depends on it. What a
// player's run must not hide, such as broken data, goes to the engine's Log instead.
class DLog {
public:
    enum class Level { None, Critical, Normal, Verbose, UltraVerbose };

    static inline bool shown = false;
    static inline Level currentLevel = Level::Verbose;          // the most detailed that is written
    static inline const SceneObject* currentContext = nullptr;  // when set, only what concerns this object
    static inline std::string_view ignoreFilter;                // a tag whose messages are left out

    static void Log(std::string_view message, Level level = Level::Normal,
                    const SceneObject* context = nullptr, std::string_view filter = {});
    static void Log(std::string_view message, const SceneObject* context) {
        Log(message, Level::Normal, context);
    }
    static void Log(std::string_view message, Level level, std::string_view filter) {
        Log(message, level, nullptr, filter);
    }
    static void Error(std::string_view message, Level level = Level::Normal,
                      const SceneObject* context = nullptr, std::string_view filter = {});
    // A value to keep an eye on; always written. Tools find it by the second line, which is JSON.
    static void Watch(std::string_view text, std::string_view watchName,
                      const SceneObject* context = nullptr);
    static void Error(std::string_view message, const SceneObject* context) {
        Error(message, Level::Normal, context);
    }
    static void Error(std::string_view message, Level level, std::string_view filter) {
        Error(message, level, nullptr, filter);
    }
};

}  // namespace game
