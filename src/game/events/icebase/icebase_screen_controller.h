#pragma once
#include <memory>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"

namespace game {

class UIIceBaseLevelsProgressView;
class UIIceBaseScreen;
class UIIceBaseScreenButtons;

// Runs the map of the frozen base: shows what happened since the player was there last, hands over what he
// has won, and then waits for him to play on, to pass a level for gems, or to leave.
class IceBaseScreenController final : public SingletonMono<IceBaseScreenController> {
public:
    static constexpr game::EventType EventType = game::EventType::IceBase;

    IceBaseScreenController();
    ~IceBaseScreenController() override;

    // The routine ends when the screen closes or a level begins to load. Until then another call does
    // nothing.
    Routine PresentScreenRoutine(bool fadeInAnimated);
    void PresentScreenWithAnimatedFadeIn() { StartRoutine(PresentScreenRoutine(true)); }
    // Whether there is something to show that the player has not seen yet.
    bool AreChangesAvailable() const;
    bool CanBeChangePresented() const;
    bool AreAllLevelsCompleted() const;
    void Refresh();  // call it when the event's timer was replaced

private:
    struct Presenters;

    bool IsOver() const;  // the event ended before the player passed all levels
    Routine PresentRoutine(bool fadeInAnimated);
    Routine ExplainOnceRoutine();
    Routine VisitRoutine(bool fadeInAnimated);
    Routine InitAndShowScreenRoutine(bool fadeInAnimated);
    Routine PrepareInteractionRoutine(UIIceBaseScreen& screen);
    Routine OnboardingLoopRoutine(UIIceBaseScreenButtons& buttons);
    Routine InteractionRoutine(UIIceBaseScreen& screen, int cycle);  // ends with that cycle at the latest
    Routine LoadCurrentLevelRoutine();
    Routine CloseScreenRoutine(UIIceBaseScreen& screen);
    void StartPresentationRoutine(Routine routine);
    void StopPresentationRoutines();

    std::unique_ptr<Presenters> presenters_;
    std::vector<RoutineHandle> presentationRoutines_;  // run while the player uses the screen
    RoutineHandle presentation_;
    bool isInteracting_ = false;  // the latest visit has got as far as waiting for the player
};

}  // namespace game
