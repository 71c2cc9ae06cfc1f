#include "game/events/tower/event_flow_pack.h"

#include "engine/canvas/icons.h"
#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "game/road/locations/location_settings.h"

namespace game {
namespace {

struct TowerRecord {
    std::vector<LevelInfo> levels;
    std::map<std::string, std::string> relief;

    FIELDS(levels, relief)
};
struct FlowPackRecord {
    std::string hub, location;
    PackMetaData boss;
    std::vector<TowerRecord> towers, cycle;
    std::vector<EventLevels::SceneId> scenes;

    FIELDS(hub, location, boss, towers, cycle, scenes)
};

void ReadTowers(const std::vector<TowerRecord>& records, const std::string& file, const std::string& list,
                std::deque<TowerPack>& towers) {
    for (const TowerRecord& tower : records) {
        const std::string place = list + "[" + std::to_string(towers.size()) + "].levels";
        if (tower.levels.size() < EventLevelsConfigHelper::MinLevels ||
            tower.levels.back().overrideLevelType != GameModeType::EventBoss)
            throw DataError(file, place, "expected two levels or more, the last one an EventBoss");
        for (const LevelInfo& level : tower.levels)
            if (!CanBeFloor(level.overrideLevelType))
                throw DataError(file, place, "expected modes that the hub has floors for");
        TowerPack& pack = towers.emplace_back();
        pack.towerLevels = tower.levels;
        pack.relief = tower.relief;
    }
}

}  // namespace

EventFlowPack& EventFlowPack::Shared() {
    static const auto pack = Read(ReadContent("packs/tower_event.json"), "content/packs/tower_event.json");
    return *pack;
}

std::unique_ptr<EventFlowPack> EventFlowPack::Read(const std::string& text, const std::string& file) {
    const auto record = ReadOwnRecord<FlowPackRecord>(text, file);
    auto pack = std::make_unique<EventFlowPack>();
    pack->metaData = record.boss;
    pack->towerScene = {record.hub};
    if (!record.location.empty()) pack->location = &LocationSettings::Named(record.location);
    pack->levelParser.eventLevels.sceneIds = record.scenes;
    ReadTowers(record.towers, file, "towers", pack->towerPacks);
    ReadTowers(record.cycle, file, "cycle", pack->cyclicTowerPacks);
    if (pack->cyclicTowerPacks.empty()) throw DataError(file, "cycle", "expected at least one tower");
    return pack;
}

TowerPack& EventFlowPack::GetTowerPack(int towerPackId) {
    const int once = static_cast<int>(towerPacks.size());
    if (towerPackId < once) return towerPacks.at(static_cast<size_t>(std::max(towerPackId, 0)));
    if (cyclicTowerPacks.empty()) throw OutOfRangeError("towerPackId");
    return cyclicTowerPacks[static_cast<size_t>(towerPackId - once) % cyclicTowerPacks.size()];
}

std::shared_ptr<Sprite> EventFlowPack::GetBossAvatar() const { return Icons::Get(metaData.cardImage, 512); }

std::string EventFlowPack::GetBossName() const {
    return metaData.availableBossNames.Length() == 0 ? "" : metaData.availableBossNames.GetPeek().Value();
}

void EventFlowPack::InitEventTowers(const std::string& json) {
    if (const std::optional<EventTowers> towers = levelParser.TryParseTowersConfig(json))
        SetRemoteTowerPacks(towers->Towers);
}

void EventFlowPack::SetRemoteTowerPacks(const std::vector<TowerData>& towersData) {
    // Removes the towers that an earlier delivery added to the game's own.
    while (!cyclicTowerPacks.empty() && cyclicTowerPacks.back().towerLevels.empty())
        cyclicTowerPacks.pop_back();
    const size_t once = towerPacks.size();
    for (size_t i = 0; i < towersData.size(); ++i) {
        std::vector<LevelInfo> levels;
        for (const TowerData::Lvl& level : towersData[i].Levels)
            levels.push_back({*levelParser.GetSceneById(level.Scene), static_cast<GameModeType>(level.Mode)});
        while (i >= once + cyclicTowerPacks.size()) cyclicTowerPacks.emplace_back();
        TowerPack& tower = i < once ? towerPacks[i] : cyclicTowerPacks[i - once];
        tower.SetRemoteTowerData(std::move(levels));
    }
}

}  // namespace game
