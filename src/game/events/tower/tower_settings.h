#pragma once
#include "game/events/framework/event_settings.h"

namespace game {

struct EventTowerSettings {
    int TagsForBoss = 0;
    int TagsForLevel = 0;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("tagsForBoss", TagsForBoss);
        field("tagsForLevel", TagsForLevel);
    }
};

class TeslaEventSettings final : public IEventSettings {
public:
    TeslaEventSettings();
    static const TeslaEventSettings& Shared();
    const EventTowerSettings& TowerSettings() const { return towerSettings_; }

    template <typename Visit>
    void Fields(Visit&& field) {
        IEventSettings::Fields(field);
        field("tower", towerSettings_);
    }

private:
    EventTowerSettings towerSettings_;
};

}  // namespace game
