#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/road/progression/level_pack.h"

namespace game {

// --- towers as the remote configuration writes them:
// {"Towers": [{"Levels": [{"Mode": 0, "Scene": "atrium"}]}]}

struct TowerData {
    struct Lvl {
        int Mode = 0;       // number of a GameModeType
        std::string Scene;  // id in EventLevels

        FIELDS(Mode, Scene)
    };
    std::vector<Lvl> Levels;

    FIELDS(Levels)
};

struct EventTowers {
    std::vector<TowerData> Towers;

    FIELDS(Towers)
};

// --- towers as the game uses them

// The scenes that remote towers can name.
struct EventLevels {
    struct SceneId {
        std::string Id;
        game::SceneReference SceneReference;

        template <typename Visit>
        void Fields(Visit&& field) {
            field("id", Id);
            field("scene", SceneReference.scenePath);
        }
    };
    std::vector<SceneId> sceneIds;

    const SceneReference* GetScene(const std::string& sceneId) const;  // null when there is none
};

struct EventLevelsConfigHelper {
    static constexpr size_t MinLevels = 2;  // of a tower

    EventLevels eventLevels;

    const SceneReference* GetSceneById(const std::string& sceneId) const {
        return eventLevels.GetScene(sceneId);
    }
    // Empty unless every tower can be built and climbed to its boss.
    std::optional<EventTowers> TryParseTowersConfig(const std::string& json) const;
};

// Whether the hub has a floor for levels of this mode.
bool CanBeFloor(GameModeType mode);

// One tower, floor by floor. Levels from the remote configuration replace its own.
struct TowerPack {
    std::vector<LevelInfo> towerLevels;
    std::map<std::string, std::string> relief;  // by kind of guard: the kind that replaces every second one

    int LevelCount() const { return static_cast<int>(Levels().size()); }
    // Empty for remote levels, which are played as they are.
    const std::map<std::string, std::string>& Relief() const {
        static const std::map<std::string, std::string> none;
        return towerData_.empty() ? relief : none;
    }
    // Raise an error for a floor that the tower does not have.
    const SceneReference& GetSceneReference(int level) const { return GetLevel(level).scene; }
    GameModeType GetLevelGameMode(int level) const { return GetLevel(level).overrideLevelType; }
    float GetHarm(int level) const { return GetLevel(level).harm; }
    void SetRemoteTowerData(std::vector<LevelInfo> levels) { towerData_ = std::move(levels); }

private:
    const std::vector<LevelInfo>& Levels() const { return towerData_.empty() ? towerLevels : towerData_; }
    const LevelInfo& GetLevel(int level) const;

    std::vector<LevelInfo> towerData_;
};

}  // namespace game
