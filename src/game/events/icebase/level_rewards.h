#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/core/save/states_events.h"
#include "game/events/icebase/icebase_flow_pack.h"

namespace game {

class IceBaseEventFlow;
class UIIceBaseLevelsProgressView;
class UIIceBaseScreen;

// Opens the chest of a level.
class IceBaseChestRewardPresenter {
public:
    static Routine ClaimRoutine(UIIceBaseLevelsProgressView& levelsProgressView, int chestOrder,
                                int chestIndex);
};

// Hands over what the passed levels brought, one after another: a chest, or a spin of the wheel.
class IceBaseRewardClaimPresenter {
public:
    IceBaseRewardClaimPresenter(IceBaseEventFlow& eventFlow, IceBaseFlowState& flowState)
        : eventFlow_(eventFlow), flowState_(flowState) {}

    Routine RunRoutine(UIIceBaseScreen& screen);
    void ClaimUnseen();  // gives the same rewards without showing them

private:
    int FindChest(int levelIndex) const;  // index among the chests; -1 for a level that brings a spin
    int ChestIndex(int chestOrder) const;
    Routine ClaimLevelRewardRoutine(UIIceBaseScreen& screen, int levelIndex) const;

    IceBaseEventFlow& eventFlow_;
    IceBaseFlowState& flowState_;
};

// Tells what is in a chest when it is tapped, as long as it was not opened.
class IceBaseChestInfoPresenter {
public:
    IceBaseChestInfoPresenter(IceBaseFlowState& flowState,
                              const std::vector<IceBaseChestLevelBinding>& chestLevelBindings)
        : flowState_(flowState), chestLevelBindings_(chestLevelBindings) {}

    Routine RunRoutine(UIIceBaseLevelsProgressView& levelsProgressView) const;  // runs until it is stopped

private:
    static Routine PresentChestInfoPopupRoutine(int chestIndex);

    IceBaseFlowState& flowState_;
    const std::vector<IceBaseChestLevelBinding>& chestLevelBindings_;
};

}  // namespace game
