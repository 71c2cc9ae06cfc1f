#include "game/modes/ice_base_level_counter.h"

#include "engine/canvas/text.h"
#include "engine/scene/world.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/road/progression/level_manager.h"

namespace game {

void IceBaseLevelCounter::SetState(int levelIndex, int levelCount) {
    label->text = LocalizedConstants::IceBaseLevelHeader.Format(levelIndex + 1, levelCount);
    Object().SetActive(true);
}

void IceBaseLevelCounter::ShowRunningLevel() {
    if (CurrentFlow() != LevelFlowType::EventIceBase) return;
    const LevelManager& levels = *LevelManager::instance;
    if (IceBaseLevelCounter* counter = World::Current().FindFirst<IceBaseLevelCounter>(true))
        counter->SetState(levels.CurrentLevelIndex(), levels.GetLevelsCount());
}

}  // namespace game
