#include "game/core/save/states_flow.h"

#include <ranges>

#include "game/core/save/deep_save.h"

namespace game {

void LevelManagerState::LeaveInterruptedLevel() {
    if (CurrentLevelFlowType() == LevelFlowType::EventTesla) ChangeFlow(LevelFlowType::EventTower);
    if (CurrentLevelFlowType() == LevelFlowType::EventIceBase) ChangeFlow(LevelFlowType::Core);
}

bool LevelManagerState::TryCalculateEventType(LevelFlowType flowType, EventType& eventType) {
    eventType = EventType::None;
    for (const KnownEvent& event : kKnownEvents)
        if (flowType == event.levels || flowType == event.hub) eventType = event.type;
    return eventType != EventType::None;
}

bool LevelManagerState::TryGetCurrentEventType(EventType& eventType) {
    return TryCalculateEventType(instance->CurrentLevelFlowType(), eventType);
}

EventType LevelManagerState::GetCurrentEventType() {
    EventType eventType;
    if (!TryGetCurrentEventType(eventType)) throw Error("The player is in no event");
    return eventType;
}

void MissionFlowState::Init() {
    CompleteRecords<&MissionProgressData::Type, &MissionProgressData::Count>(
        MissionProgress, EnumNames<GameModeType>() | std::views::keys,
        [](GameModeType mode) { return "m_packs_completed_" + NameOf(mode); });
}

HeroType TutorialState::GetLastUnlockedSkin() {
    if (!instance) return kNoHero;
    return HeroTypeExtensions::FromId(instance->LastUnlockedSkinId.Value()).value_or(kNoHero);
}

}  // namespace game
