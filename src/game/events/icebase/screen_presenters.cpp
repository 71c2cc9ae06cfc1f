#include "game/events/icebase/screen_presenters.h"

#include <algorithm>

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/economy/assets_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/cards/cards_view.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/level_rewards.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kBoughtCardDelay = 0.5f;  // seconds; the popup that sold the card is almost gone by then
}

// --- what follows from the progress

IceBaseLevelState IceBaseScreenUtils::CalculateLevelState(int levelIndex, int selectedLevelIndex,
                                                          int passedLevelCount) {
    if (levelIndex < passedLevelCount) return IceBaseLevelState::Completed;
    return levelIndex <= selectedLevelIndex ? IceBaseLevelState::Active : IceBaseLevelState::Locked;
}

IceBaseButtonsState IceBaseScreenUtils::CalculateButtonsState(IceBaseLevelState currentLevelState,
                                                              int sameLevelStartCount) {
    if (currentLevelState == IceBaseLevelState::Completed) return IceBaseButtonsState::Completed;
    return sameLevelStartCount > 0 ? IceBaseButtonsState::LevelAutocomplete : IceBaseButtonsState::Play;
}

std::optional<int> IceBaseScreenUtils::CalculateLevelAutocompletePrice(int levelAutocompleteCount) {
    const std::vector<int>& prices = RemoteConfigInitter::IceBaseEventConfig->LevelAutocompletePrices;
    if (prices.empty()) return {};
    return prices[std::min(static_cast<size_t>(levelAutocompleteCount), prices.size() - 1)];
}
std::optional<int> IceBaseScreenUtils::CalculateCurrentLevelAutocompletePrice() const {
    return CalculateLevelAutocompletePrice(flowState_.LevelAutocompleteCount.Value());
}

void IceBaseScreenUtils::ChangeButtonsState(UIIceBaseScreenButtons& buttons, IceBaseButtonsState state,
                                            std::optional<int> levelAutocompletePrice, bool animated) {
    switch (state) {
        case IceBaseButtonsState::Play:
            return buttons.ActivatePlay(animated);
        case IceBaseButtonsState::LevelAutocomplete:
            if (!levelAutocompletePrice) return buttons.ActivatePlay(animated);
            return buttons.ActivateLevelAutocomplete(*levelAutocompletePrice, animated);
        case IceBaseButtonsState::Completed:
            return buttons.ActivateCompleted(animated);
    }
    throw OutOfRangeError("state");
}

Routine IceBaseScreenUtils::MakeButtonsStateActualRoutine(UIIceBaseScreenButtons& buttons) const {
    const int level = eventFlow_.LevelIndex();
    const IceBaseLevelState state = CalculateLevelState(level, level, flowState_.PassedLevelCount.Value());
    ChangeButtonsState(buttons, CalculateButtonsState(state, flowState_.SameLevelStartCount.Value()),
                       CalculateCurrentLevelAutocompletePrice(), true);
    co_await Until([&buttons] { return !buttons.IsAnimating(); });
}

void IceBaseScreenUtils::SelectLevel(UIIceBaseLevelView& view, int levelIndex) const {
    const GameModeType mode = eventFlow_.GetLevelGameMode(levelIndex);
    view.SetGameMode(mode, AssetsManager::GetBannerGameModeIcon(mode));
    view.SetPackPosition(levelIndex, eventFlow_.GetCurrentEventLevelCount());
}

Routine IceBaseScreenUtils::AnimateLevels(UIIceBaseScreen& screen, int from, int passedLevelCount) const {
    UIIceBaseLevelsProgressView& levels = *screen.LevelsProgressView;
    const int current = eventFlow_.LevelIndex();
    for (int level = from; level <= current; ++level) {
        levels.AnimateLevelStateChange(level, CalculateLevelState(level, current, passedLevelCount));
        co_await Until([&levels] { return !levels.IsAnimating(); });
    }
    SelectLevel(*screen.SelectedLevelView, current);
}

// --- the screen as the player saw it last

void IceBaseScreenInitializer::InitScreen(UIIceBaseScreen& screen) const {
    screen.Object().SetActive(true);
    const int levelCount = eventFlow_.GetCurrentEventLevelCount();
    const int passed = flowState_.PresentedPassedLevelCount;
    const int selected = std::min(passed, levelCount - 1);
    std::vector<IceBaseLevelState> states;
    for (int level = 0; level < levelCount; ++level)
        states.push_back(IceBaseScreenUtils::CalculateLevelState(level, selected, passed));
    InitLevelsProgressView(*screen.LevelsProgressView, states);
    screenUtils_.SelectLevel(*screen.SelectedLevelView, selected);
    InitButtons(*screen.Buttons, states.back() == IceBaseLevelState::Completed ? IceBaseLevelState::Completed
                                                                               : IceBaseLevelState::Active);
    LocalTimer* timer = eventController_.TryGetEventTimer();
    screen.SetEventTimerActive(timer);
    if (timer) screen.SetEventTimer(*timer);
    screen.CardsView->Refresh(cardController_);
}

void IceBaseScreenInitializer::InitLevelsProgressView(
    UIIceBaseLevelsProgressView& view, const std::vector<IceBaseLevelState>& levelStates) const {
    const std::vector<IceBaseChestLevelBinding>& chests = eventFlow_.GetChestLevelBindings();
    view.SetSegmentCount(static_cast<int>(levelStates.size()), chests);
    for (size_t level = 0; level < levelStates.size(); ++level)
        view.SetLevelState(static_cast<int>(level), levelStates[level]);
    for (size_t chest = 0; chest < chests.size(); ++chest)
        view.SetChestReceived(static_cast<int>(chest),
                              chests[chest].Level < flowState_.ClaimedRewardCount.Value());
    view.HideSegments();
}

void IceBaseScreenInitializer::InitButtons(UIIceBaseScreenButtons& buttons,
                                           IceBaseLevelState selectedLevelState) const {
    const IceBaseButtonsState state = IceBaseScreenUtils::CalculateButtonsState(
        selectedLevelState, flowState_.PresentedSameLevelStartCount);
    IceBaseScreenUtils::ChangeButtonsState(buttons, state,
                                           screenUtils_.CalculateCurrentLevelAutocompletePrice(), false);
    buttons.Hide();
}

// --- what happened since the last visit

Routine IceBaseScreenChangePresenter::RunRoutine(UIIceBaseScreen& screen) {
    const int passed = flowState_.PassedLevelCount.Value();
    const bool isLevelPassed = flowState_.PresentedPassedLevelCount < passed;
    const bool isFirstTryFailed = !isLevelPassed && flowState_.PresentedSameLevelStartCount <= 0;
    if (isLevelPassed) {
        co_await PresentCompletionRoutine(screen, flowState_.PresentedPassedLevelCount);
        flowState_.PresentedPassedLevelCount = passed;
    } else if (isFirstTryFailed) {
        co_await PresentFailRoutine(screen);
    }
    if (isLevelPassed || isFirstTryFailed)
        co_await screenUtils_.MakeButtonsStateActualRoutine(*screen.Buttons);
    flowState_.PresentedSameLevelStartCount = flowState_.SameLevelStartCount.Value();
}

Routine IceBaseScreenChangePresenter::PresentCompletionRoutine(UIIceBaseScreen& screen,
                                                               int presentedPassedLevelCount) const {
    co_await screenUtils_.AnimateLevels(screen, presentedPassedLevelCount,
                                        flowState_.PassedLevelCount.Value());
    // The time left disappears as soon as only the last level remains.
    if (eventFlow_.IsLastLevel()) screen.SetEventTimerActive(false);
}

Routine IceBaseScreenChangePresenter::PresentFailRoutine(UIIceBaseScreen& screen) const {
    return screenUtils_.AnimateLevels(screen, eventFlow_.LevelIndex(), flowState_.PassedLevelCount.Value());
}

// --- passing a level for gems

Routine IceBaseScreenLevelAutocompletePresenter::RunRoutine(UIIceBaseScreen& screen) {
    const std::optional<int> price = screenUtils_.CalculateCurrentLevelAutocompletePrice();
    if (!price) co_return;
    if (CurrencyManager::instance->TrySpend(RewardType::Gems, *price, "icebase_skip")) {
        co_await RunRoutineCore(screen);
    } else {
        co_await UISystem::SingleShowRoutine<UIGemsPopup>();
    }
}

Routine IceBaseScreenLevelAutocompletePresenter::RunRoutineCore(UIIceBaseScreen& screen) {
    flowState_.LevelAutocompleteCount.SetValue(flowState_.LevelAutocompleteCount.Value() + 1);
    const int oldLevel = eventFlow_.LevelIndex();
    eventFlow_.IncrementPassedLevelCount();
    const int newLevel = eventFlow_.LevelIndex();
    // After the last level this is one too few, so the next visit shows the chain's end.
    flowState_.PresentedPassedLevelCount = newLevel;
    flowState_.PresentedSameLevelStartCount = 0;
    co_await screenUtils_.AnimateLevels(screen, oldLevel, newLevel);
    co_await screenUtils_.MakeButtonsStateActualRoutine(*screen.Buttons);
    co_await rewardClaimPresenter_.RunRoutine(screen);
}

// --- the explanation

Routine IceBaseOnboardingPresenter::PresentRoutine() const {
    UISystem::BuildAndShow<UIIceBaseOnboardingPopup>();
    auto& popup = UISystem::Get<UIIceBaseOnboardingPopup>();
    LocalTimer* timer = eventController_.TryGetEventTimer();
    popup.SetEventTimerActive(timer);
    if (timer) popup.SetEventTimer(*timer);
    const RoutineHandle click = popup.StartRoutine(popup.WaitForPlayButtonClickRoutine());
    co_await Until([&] { return !click.Running() || (timer && !eventController_.TryGetEventTimer()); });
    UISystem::Hide<UIIceBaseOnboardingPopup>();
    co_await UIWindowExtensions::WaitForHideRoutine(&popup);
}

// --- the play cards

void IceBaseCardsPresenter::StartCardsViewUpdates(UIEventCardsView& view) {
    if (cardsView_) throw Error("the play cards are shown already");
    cardsView_ = &view;
    cardController_.CardAdded.Add<&IceBaseCardsPresenter::OnCardAdded>(this);
    cardController_.CardSpent.Add<&IceBaseCardsPresenter::OnCardSpent>(this);
    cardController_.TimerChanged.Add<&IceBaseCardsPresenter::OnTimerChanged>(this);
}

void IceBaseCardsPresenter::StopCardsViewUpdates() {
    if (!cardsView_) return;
    cardsView_ = nullptr;
    cardController_.CardAdded.Remove<&IceBaseCardsPresenter::OnCardAdded>(this);
    cardController_.CardSpent.Remove<&IceBaseCardsPresenter::OnCardSpent>(this);
    cardController_.TimerChanged.Remove<&IceBaseCardsPresenter::OnTimerChanged>(this);
}

void IceBaseCardsPresenter::OnCardAdded(CardController::CardAddPlacement placement) {
    runner_.StartRoutine(AddCardRoutine(placement));
}

Routine IceBaseCardsPresenter::AddCardRoutine(CardController::CardAddPlacement placement) {
    const int cards = cardController_.CalculateCardAmount();
    if (placement == CardController::CardAddPlacement::Explicit) co_await Seconds(kBoughtCardDelay);
    if (cardsView_ && cardController_.CalculateCardAmount() == cards)
        cardsView_->AnimateCardAdd(cardController_);
}

void IceBaseCardsPresenter::OnCardSpent() { cardsView_->AnimateCardLoss(cardController_); }
void IceBaseCardsPresenter::OnTimerChanged() { cardsView_->Refresh(cardController_); }

Routine IceBaseCardsPresenter::UpdatePlayButtonRoutine(UIIceBaseScreenButtons& buttons) {
    while (true) {
        co_await NextTick();
        buttons.SetCardsAvailable(cardController_.CalculateCardAmount() > 0);
    }
}

}  // namespace game
