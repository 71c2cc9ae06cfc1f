#pragma once
#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/types/flow_types.h"

namespace game {

// Through this, ChangeFlow tells every stash-capable saved value to put its current value aside, or to bring
// the stashed one back. Only Core and EventTesla have a stash; the other flow types change nothing.
struct StateDeepSave {
    static inline Event<LevelFlowType> Saved;
    static inline Event<LevelFlowType> Loaded;

    // Every value goes into the flow's stash and reads its default from now on.
    static void Save(LevelFlowType type) { Saved(type); }
    // Every value comes back from the flow's stash; what it held until then is lost.
    static void Load(LevelFlowType type) { Loaded(type); }
};

// Takes the player to another flow, and exchanges what belongs to a run, such as the items that he carries.
// The contract and the tower event each go on with the run that he left there. A mission and a level of the
// ice base begin with nothing, and a player who leaves one loses what he carries there. After a mission he is
// the hero that he was before. No scene is loaded.
void ChangeFlow(LevelFlowType to);

}  // namespace game
