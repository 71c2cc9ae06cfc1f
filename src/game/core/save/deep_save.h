#pragma once
#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

// Through this the flows tell every stash-capable saved value to put its current value aside, or to bring the
// stashed one back. Only Core and EventTesla have a stash; the other flow types change nothing.
struct StateDeepSave {
    static inline Event<LevelFlowType> Saved;
    static inline Event<LevelFlowType> Loaded;

    // Every value goes into the flow's stash and reads its default from now on.
    static void Save(LevelFlowType type) { Saved(type); }
    // Every value comes back from the flow's stash; what it held is lost.
    static void Load(LevelFlowType type) { Loaded(type); }
};

}  // namespace game
