#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/base/cyclic_collection.h"
#include "game/base/scene_reference.h"
#include "game/core/text/localized_string.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
struct Sprite;
}

namespace game {

struct LevelInfo {
    SceneReference scene;
    // The level's own mode; with Default the level's boss or the pack decides.
    GameModeType overrideLevelType = GameModeType::Default;
    float harm = 1;  // factor on all damage to the hero in this level, besides the pack's

    template <typename Visit>
    void Fields(Visit&& field) {
        field("scene", scene.scenePath);
        field("mode", overrideLevelType);
        field("harm", harm);
    }
};

// What packs with the same boss share, or missions with the same mode.
struct PackMetaData {
    GameModeType defaultGameMode = GameModeType::Default;
    std::string levelNodePreview;  // icon on level nodes and health bars: the boss, or a mission's mode
    std::string cardImage;         // icon of the boss on the contract's card and in the tower event
    CyclicCollection<LocalizedString> availableBossNames;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("defaultGameMode", defaultGameMode);
        field("levelNodePreview", levelNodePreview);
        field("cardImage", cardImage);
        std::vector<LocalizedString> names;
        field("availableBossNames", names);
        if (!names.empty()) availableBossNames = CyclicCollection(names, levelNodePreview);
    }
};

// A short queue of levels: a contract, which usually ends with its boss, or a mission. Packs have the same
// boss when their packMetaData points to the same object.
struct LevelPack {
    std::string name;
    const PackMetaData* packMetaData = nullptr;
    std::vector<LevelInfo> levelsQueue;  // at least one
    // By kind of guard: the kind that replaces every second one. A boss can be replaced in the same way.
    std::map<std::string, std::string> relief;
    float harm = 1;  // factor on all damage to the hero

    // An index outside the pack is moved to its nearest end.
    const LevelInfo& GetLevelInfo(int index) const;
    const SceneReference& GetScene(int index) const { return GetLevelInfo(index).scene; }
    int GetLevelsCount() const { return static_cast<int>(levelsQueue.size()); }

    const PackMetaData& GetPacketMetaData() const { return *packMetaData; }
    GameModeType GetDefaultGameMode() const { return packMetaData->defaultGameMode; }
    std::shared_ptr<Sprite> GetBossAvatar() const;
    std::shared_ptr<Sprite> GetBossFullSizeAvatar() const;
    std::string GetBossName(int packEncounter) const;
};

}  // namespace game
