#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/core/save/states_events.h"
#include "game/events/cards/card_controller.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/events/icebase/level_segments.h"

// Each class here is responsible for one part of the ice-base screen. IceBaseScreenController makes them once
// and runs their routines.
namespace game {

class IceBaseEventFlow;
class IceBaseRewardClaimPresenter;
class IEventController;
class UIEventCardsView;
class UIIceBaseLevelsProgressView;
class UIIceBaseLevelView;
class UIIceBaseScreen;
class UIIceBaseScreenButtons;

enum class IceBaseButtonsState { Play = 0, LevelAutocomplete = 1, Completed = 2 };

// Derives the states of levels and buttons from the player's progress, and shows them.
class IceBaseScreenUtils {
public:
    IceBaseScreenUtils(IceBaseFlowState& flowState, IceBaseEventFlow& eventFlow)
        : flowState_(flowState), eventFlow_(eventFlow) {}

    static IceBaseLevelState CalculateLevelState(int levelIndex, int selectedLevelIndex,
                                                 int passedLevelCount);
    static IceBaseButtonsState CalculateButtonsState(IceBaseLevelState currentLevelState,
                                                     int sameLevelStartCount);
    // The price in gems after so many skips; the last one in the list holds for all later skips. Without
    // prices no level can be skipped.
    static std::optional<int> CalculateLevelAutocompletePrice(int levelAutocompleteCount);
    std::optional<int> CalculateCurrentLevelAutocompletePrice() const;

    static void ChangeButtonsState(UIIceBaseScreenButtons& buttons, IceBaseButtonsState state,
                                   std::optional<int> levelAutocompletePrice, bool animated);
    Routine MakeButtonsStateActualRoutine(UIIceBaseScreenButtons& buttons) const;
    void SelectLevel(UIIceBaseLevelView& view, int levelIndex) const;
    // Animates the levels from `from` to the current one, one after another, to the states that they have
    // with `passedLevelCount` passed levels.
    Routine AnimateLevels(UIIceBaseScreen& screen, int from, int passedLevelCount) const;

private:
    IceBaseFlowState& flowState_;
    IceBaseEventFlow& eventFlow_;
};

// Fills the screen with the state that the player saw last.
class IceBaseScreenInitializer {
public:
    IceBaseScreenInitializer(IceBaseFlowState& flowState, IceBaseEventFlow& eventFlow,
                             const IceBaseScreenUtils& screenUtils, const IEventController& eventController,
                             const CardController& cardController)
        : flowState_(flowState),
          eventFlow_(eventFlow),
          screenUtils_(screenUtils),
          eventController_(eventController),
          cardController_(cardController) {}

    void InitScreen(UIIceBaseScreen& screen) const;

private:
    void InitLevelsProgressView(UIIceBaseLevelsProgressView& view,
                                const std::vector<IceBaseLevelState>& levelStates) const;
    void InitButtons(UIIceBaseScreenButtons& buttons, IceBaseLevelState selectedLevelState) const;

    IceBaseFlowState& flowState_;
    IceBaseEventFlow& eventFlow_;
    const IceBaseScreenUtils& screenUtils_;
    const IEventController& eventController_;
    const CardController& cardController_;
};

// Shows what happened since the player's last visit: levels won, or a first try that failed.
class IceBaseScreenChangePresenter {
public:
    IceBaseScreenChangePresenter(IceBaseFlowState& flowState, const IceBaseScreenUtils& screenUtils,
                                 IceBaseEventFlow& eventFlow)
        : flowState_(flowState), screenUtils_(screenUtils), eventFlow_(eventFlow) {}

    Routine RunRoutine(UIIceBaseScreen& screen);

private:
    Routine PresentCompletionRoutine(UIIceBaseScreen& screen, int presentedPassedLevelCount) const;
    Routine PresentFailRoutine(UIIceBaseScreen& screen) const;

    IceBaseFlowState& flowState_;
    const IceBaseScreenUtils& screenUtils_;
    IceBaseEventFlow& eventFlow_;
};

// Skips the current level for gems, and gives the player its reward.
class IceBaseScreenLevelAutocompletePresenter {
public:
    IceBaseScreenLevelAutocompletePresenter(IceBaseFlowState& flowState, IceBaseEventFlow& eventFlow,
                                            const IceBaseScreenUtils& screenUtils,
                                            IceBaseRewardClaimPresenter& rewardClaimPresenter)
        : flowState_(flowState),
          eventFlow_(eventFlow),
          screenUtils_(screenUtils),
          rewardClaimPresenter_(rewardClaimPresenter) {}

    Routine RunRoutine(UIIceBaseScreen& screen);

private:
    Routine RunRoutineCore(UIIceBaseScreen& screen);

    IceBaseFlowState& flowState_;
    IceBaseEventFlow& eventFlow_;
    const IceBaseScreenUtils& screenUtils_;
    IceBaseRewardClaimPresenter& rewardClaimPresenter_;
};

// Shows the explanation of the event until the player taps its button or the event ends.
class IceBaseOnboardingPresenter {
public:
    explicit IceBaseOnboardingPresenter(const IEventController& eventController)
        : eventController_(eventController) {}
    Routine PresentRoutine() const;

private:
    const IEventController& eventController_;
};

// Keeps the play cards on the screen up to date.
class IceBaseCardsPresenter : public Tracked {
public:
    IceBaseCardsPresenter(CardController& cardController, Component& runner)
        : cardController_(cardController), runner_(runner) {}

    void StartCardsViewUpdates(UIEventCardsView& view);  // raises an error while another view is updated
    void StopCardsViewUpdates();
    Routine UpdatePlayButtonRoutine(UIIceBaseScreenButtons& buttons);

private:
    void OnCardAdded(CardController::CardAddPlacement placement);
    Routine AddCardRoutine(CardController::CardAddPlacement placement);
    void OnCardSpent();
    void OnTimerChanged();

    CardController& cardController_;
    Component& runner_;
    Ref<UIEventCardsView> cardsView_;
};

}  // namespace game
