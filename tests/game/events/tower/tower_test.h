#pragma once
#include "game/core/save/states_events.h"
#include "game/events/framework/event_place.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_flow.h"
#include "support/picture_strip.h"
#include "support/played_game.h"

namespace game {

// A player who has come far enough for the tower event, which has just begun.
class TowerTest : public PlayedGame {
protected:
    static constexpr int kContract = 6;

    TowerTest() {
        KeyValueStore::Shared().Set("G_Current_Pack", kContract);
        KeyValueStore::Shared().Set("T_AnimationFirstTime", 0);  // he knows how heroes are improved
    }

    static bool InHub() { return InLevel() && CurrentFlow() == LevelFlowType::EventTower; }
    bool EnterHub() {
        Start();
        if (!PassUntil([] { return InLevel(); })) return false;
        EventPlace::Get(EventType::Tesla).LeaveLevel();
        Game().Tick();
        return PassUntil([] { return InHub(); });
    }
    static TeslaFlowState& Saved() { return *TeslaFlowState::instance; }

    PictureStrip pictures_;
};

}  // namespace game
