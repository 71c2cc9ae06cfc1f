#include "game/events/icebase/level_counter.h"

#include "engine/canvas/text.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/road/progression/level_manager.h"

namespace game {

void IceBaseLevelCounter::SetState(int levelIndex, int levelCount) {
    label->text = LocalizedConstants::IceBaseLevelHeader.Format(levelIndex + 1, levelCount);
}

void IceBaseLevelCounter::OnStarted() {
    const LevelManager* levels = LevelManager::instance.Get();
    const bool isInChain = levels && CurrentFlow() == LevelFlowType::EventIceBase;
    Object().SetActive(isInChain);
    if (isInChain) SetState(levels->CurrentLevelIndex(), levels->GetLevelsCount());
}

}  // namespace game
