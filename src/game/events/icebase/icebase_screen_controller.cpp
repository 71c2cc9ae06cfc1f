#include "game/events/icebase/icebase_screen_controller.h"

#include <optional>

#include "game/core/save/states_flow.h"
#include "game/core/sound/music_player.h"
#include "game/events/cards/add_card_popup.h"
#include "game/events/cards/cards_view.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/level_rewards.h"
#include "game/events/icebase/screen_presenters.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game {
namespace {
using Kind = UIIceBaseScreenButtons::Kind;
constexpr float kBeforeRewards = 0.5f, kCardFlight = 0.5f;  // seconds

}  // namespace

struct IceBaseScreenController::Presenters {
    explicit Presenters(IceBaseScreenController& owner)
        : flowState(*IceBaseFlowState::instance),
          eventFlow(*IceBaseEventFlow::instance),
          eventController(EventControllerHub::Get(EventType)),
          cardController(CardControllerHub::instance->Get(EventType)),
          cards(cardController, owner) {}

    IceBaseFlowState& flowState;
    IceBaseEventFlow& eventFlow;
    IEventController& eventController;
    CardController& cardController;

    IceBaseScreenUtils utils{flowState, eventFlow};
    IceBaseScreenInitializer initializer{flowState, eventFlow, utils, eventController, cardController};
    IceBaseRewardClaimPresenter rewardClaim{eventFlow, flowState};
    IceBaseScreenLevelAutocompletePresenter levelAutocomplete{flowState, eventFlow, utils, rewardClaim};
    IceBaseOnboardingPresenter onboarding{eventController};
    IceBaseScreenChangePresenter change{flowState, utils, eventFlow};
    IceBaseChestInfoPresenter chestInfo{flowState, eventFlow.GetChestLevelBindings()};
    IceBaseCardsPresenter cards;
};

IceBaseScreenController::IceBaseScreenController() = default;
IceBaseScreenController::~IceBaseScreenController() = default;

// --- what there is to show

bool IceBaseScreenController::CanBeChangePresented() const {
    const IceBaseFlowState& state = *IceBaseFlowState::instance;
    return state.SameLevelStartCount.Value() != state.PresentedSameLevelStartCount ||
           state.PassedLevelCount.Value() != state.PresentedPassedLevelCount;
}
bool IceBaseScreenController::AreChangesAvailable() const {
    const IceBaseFlowState& state = *IceBaseFlowState::instance;
    return CanBeChangePresented() || state.ClaimedRewardCount.Value() < state.PassedLevelCount.Value();
}
bool IceBaseScreenController::AreAllLevelsCompleted() const {
    return IceBaseEventFlow::instance->IsChainPassed();
}

bool IceBaseScreenController::IsOver() const {
    return !AreAllLevelsCompleted() && !presenters_->eventController.TryGetEventTimer();
}

void IceBaseScreenController::Refresh() {
    LocalTimer* timer = presenters_ ? presenters_->eventController.TryGetEventTimer() : nullptr;
    if (!timer) return;
    if (UISystem::IsOpened<UIIceBaseScreen>()) UISystem::Get<UIIceBaseScreen>().SetEventTimer(*timer);
    if (UISystem::IsOpened<UIIceBaseOnboardingPopup>())
        UISystem::Get<UIIceBaseOnboardingPopup>().SetEventTimer(*timer);
}

// --- a visit

Routine IceBaseScreenController::PresentScreenRoutine(bool fadeInAnimated) {
    // The player may tap the event's button again before the screen covers the menu; that does nothing. But
    // if another window has replaced the screen for good, the visit begins anew.
    const bool isLeft = isInteracting_ && !UISystem::IsOpened<UIIceBaseScreen>();
    if (presentation_.Running() && !isLeft) co_return;
    presentation_.Stop();
    presentation_ = StartRoutine(PresentRoutine(fadeInAnimated));
    co_await presentation_;
}

Routine IceBaseScreenController::PresentRoutine(bool fadeInAnimated) {
    isInteracting_ = false;
    if (!presenters_) presenters_ = std::make_unique<Presenters>(*this);
    StopPresentationRoutines();
    presenters_->cards.StopCardsViewUpdates();
    MusicPlayer::instance->ChangeMusic(MusicType::IceBaseScreen, fadeInAnimated);
    co_await ExplainOnceRoutine();
    if (IsOver() && !AreChangesAvailable()) {
        UIBlocker::Hide();  // the event ended during the explanation, so there is nothing to show
    } else {
        co_await VisitRoutine(fadeInAnimated);
    }
    MusicPlayer::instance->PlayLevelFlowMusic(CurrentFlow());
}

Routine IceBaseScreenController::VisitRoutine(bool fadeInAnimated) {
    const int cycle = IceBaseEventState::instance->StartedEventCount();
    co_await InitAndShowScreenRoutine(fadeInAnimated);
    auto& screen = UISystem::Get<UIIceBaseScreen>();
    co_await PrepareInteractionRoutine(screen);
    presenters_->cards.StartCardsViewUpdates(*screen.CardsView);
    StartPresentationRoutine(OnboardingLoopRoutine(*screen.Buttons));
    StartPresentationRoutine(presenters_->chestInfo.RunRoutine(*screen.LevelsProgressView));
    isInteracting_ = true;
    co_await InteractionRoutine(screen, cycle);
}

Routine IceBaseScreenController::ExplainOnceRoutine() {
    IceBaseEventState& state = *IceBaseEventState::instance;
    if (state.IsStartOnboardingShown()) co_return;
    const bool wasBlocking = UIBlocker::IsBlocking();
    UIBlocker::Hide();
    co_await presenters_->onboarding.PresentRoutine();
    state.SetIsStartOnboardingShown(true);
    if (wasBlocking) UIBlocker::Show();
}

Routine IceBaseScreenController::InitAndShowScreenRoutine(bool fadeInAnimated) {
    auto& screen = UISystem::Get<UIIceBaseScreen>();
    presenters_->initializer.InitScreen(screen);
    StartPresentationRoutine(presenters_->cards.UpdatePlayButtonRoutine(*screen.Buttons));
    UISystem::BuildAndShow<UIIceBaseScreen>();
    co_await UIWindowExtensions::WaitForShowRoutine(&screen);
    co_await screen.FadeIn(fadeInAnimated);
    co_await Until([] {
        const UITransition* transition = UIConnector::GetTransition();
        return !transition || !transition->IsAnimating();
    });
    co_await screen.ShowControlsRoutine();
}

Routine IceBaseScreenController::PrepareInteractionRoutine(UIIceBaseScreen& screen) {
    const IceBaseFlowState& state = presenters_->flowState;
    if (CanBeChangePresented()) co_await presenters_->change.RunRoutine(screen);
    if (state.ClaimedRewardCount.Value() < state.PassedLevelCount.Value()) co_await Seconds(kBeforeRewards);
    UIBlocker::Hide();
    co_await presenters_->rewardClaim.RunRoutine(screen);
}

Routine IceBaseScreenController::OnboardingLoopRoutine(UIIceBaseScreenButtons& buttons) {
    while (true) {
        co_await buttons.WaitForOnboardingButtonClickRoutine();
        co_await presenters_->onboarding.PresentRoutine();
    }
}

Routine IceBaseScreenController::InteractionRoutine(UIIceBaseScreen& screen, int cycle) {
    // When the player comes back to the open screen after days, the next cycle may have begun.
    const auto isOver = [&] {
        return screen.IsOpened() && (IsOver() || IceBaseEventState::instance->StartedEventCount() != cycle);
    };
    while (!isOver()) {
        const auto clicked = std::make_shared<std::optional<Kind>>();
        const int listener = screen.Buttons->Click.Add(&screen, [clicked](Kind kind) {
            if (!*clicked) *clicked = kind;
        });
        co_await Until([&] { return *clicked || isOver(); });
        screen.Buttons->Click.Remove(listener);
        if (!*clicked || **clicked == Kind::Back) break;
        if (**clicked == Kind::AutocompleteLevel) {
            co_await presenters_->levelAutocomplete.RunRoutine(screen);
        } else if (presenters_->cardController.CalculateCardAmount() < 1) {
            AddCardPopupController::instance->Show(EventType);
        } else {
            StopPresentationRoutines();
            presenters_->cardController.SpendCard();
            co_await Seconds(kCardFlight);
            co_await LoadCurrentLevelRoutine();
            co_return;
        }
    }
    co_await CloseScreenRoutine(screen);
}

Routine IceBaseScreenController::LoadCurrentLevelRoutine() {
    if (UITransition* transition = UIConnector::GetTransition()) co_await transition->InRoutine();
    presenters_->eventFlow.EnterCurrentLevel();
}

Routine IceBaseScreenController::CloseScreenRoutine(UIIceBaseScreen& screen) {
    StopPresentationRoutines();
    presenters_->cards.StopCardsViewUpdates();
    UISystem::HideIfOpened<UIIceBaseOnboardingPopup>();
    UISystem::HideIfOpened<UIEventChestInfoPopup>();
    UISystem::HideIfOpened<UIAddCardPopup>();
    co_await screen.DisappearRoutine();
    UISystem::HideWindowAndShowPreviousWindow<UIIceBaseScreen>();
}

void IceBaseScreenController::StartPresentationRoutine(Routine routine) {
    presentationRoutines_.push_back(StartRoutine(std::move(routine)));
}

void IceBaseScreenController::StopPresentationRoutines() {
    for (RoutineHandle& routine : presentationRoutines_) routine.Stop();
    presentationRoutines_.clear();
}

}  // namespace game
