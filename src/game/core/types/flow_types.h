#pragma once

namespace game {

// The chain of levels that the player is in; saved as a number.
enum class LevelFlowType {
    Core = 0,
    Missions = 1,
    EventTower = 2,  // the hub of the tower event
    EventTesla = 3,  // a level of the tower event
    EventIceBase = 4,
};

enum class EventType {
    None = 0,
    Tesla = 1,  // the tower event
    IceBase = 2,
};

}  // namespace game
