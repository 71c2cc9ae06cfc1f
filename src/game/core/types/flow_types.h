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

// How saved games and content name the live events. Everything else about an event is in its LiveEvent.
struct KnownEvent {
    EventType type;
    LevelFlowType levels, hub;  // equal for an event without a hub
    const char* keys;           // what its keys in the saved game begin with
    const char* files;          // what its files in content begin with
};
inline constexpr KnownEvent kKnownEvents[]{
    {EventType::Tesla, LevelFlowType::EventTesla, LevelFlowType::EventTower, "e", "tower"},
    {EventType::IceBase, LevelFlowType::EventIceBase, LevelFlowType::EventIceBase, "icebase", "ice_base"},
};

}  // namespace game
