#pragma once
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "game/events/tower/tower_pack.h"

namespace game {

struct LocationSettings;

// The towers of the tower event: some that are climbed once, one after another, then others that come again
// for ever. Any tower number, however high, finds its tower here.
class EventFlowPack {
public:
    PackMetaData metaData;      // name and picture of the boss at the top
    SceneReference towerScene;  // the hub, from where the towers are climbed
    const LocationSettings* location = nullptr;
    std::deque<TowerPack> towerPacks, cyclicTowerPacks;
    EventLevelsConfigHelper levelParser;

    static EventFlowPack& Shared();  // the towers of content/packs/tower_event.json
    static std::unique_ptr<EventFlowPack> Read(const std::string& text, const std::string& file);

    TowerPack& GetTowerPack(int towerPackId);
    const SceneReference& GetTowerScene() const { return towerScene; }
    const LocationSettings* GetLocationSettings() const { return location; }
    std::shared_ptr<Sprite> GetBossAvatar() const;
    std::string GetBossName() const;

    // Takes over towers that the publisher delivered, as text: they replace the first towers, and those left
    // over are added at the end. If any of them could not be played from end to end, nothing changes.
    void InitEventTowers(const std::string& json);
    void SetRemoteTowerPacks(const std::vector<TowerData>& towersData);
};

}  // namespace game
