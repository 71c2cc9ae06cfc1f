#pragma once
#include <string_view>

#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// Messages for developers, written only when one of them sets `shown`. What must also be reported when a
// player runs the game, such as broken data, goes to the engine's Log instead.
class DLog {
public:
    enum class Level { None, Critical, Normal, Verbose, UltraVerbose };

    static inline bool shown = false;
    static inline Level currentLevel = Level::Verbose;          // the most detailed level that is written
    static inline const SceneObject* currentContext = nullptr;  // when set, only messages about this object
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
    // Writes a value that a developer watches, even while `shown` is off. Tools find it by its second line,
    // which holds JSON.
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
