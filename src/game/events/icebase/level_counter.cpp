#include "game/events/icebase/level_counter.h"

#include "engine/canvas/text.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/events/icebase/icebase_flow.h"

namespace game {

void IceBaseLevelCounter::SetState(int levelIndex, int levelCount) {
    label->text = LocalizedConstants::IceBaseLevelHeader.Format(levelIndex + 1, levelCount);
}

void IceBaseLevelCounter::OnStarted() {
    const IceBaseEventFlow* chain = IceBaseEventFlow::instance.Get();
    const bool isInChain = chain && CurrentFlow() == LevelFlowType::EventIceBase;
    Object().SetActive(isInChain);
    if (isInChain) SetState(chain->LevelIndex(), chain->GetCurrentEventLevelCount());
}

}  // namespace game
