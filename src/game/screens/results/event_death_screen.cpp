#include "game/screens/results/event_death_screen.h"

#include "game/core/features/live_events.h"
#include "game/core/save/states_flow.h"
#include "game/screens/results/contract_failed.h"
#include "game/ui/window/ui_system.h"

namespace game {

void UIEventDeathScreen::Init() {
    retryButton->Clicked.Add<&UIEventDeathScreen::OnRetry>(this);
    exitButton->Clicked.Add<&UIEventDeathScreen::OnExit>(this);
    shadeAlpha_ = shade->Alpha();
    content->SetActive(false);
}

void UIEventDeathScreen::Build() {
    isDecided_ = false;
    const EventType event = CurrentEvent();
    if (event == EventType::None) return;
    contractText->text = LiveEvents::Get(event).Name();
    const std::optional<int> left = LiveEvents::Get(event).PlayCards();
    SetRetryActive(left != 0);
    cards->SetActive(left.has_value());
    cardAmount->text = std::to_string(left.value_or(0));
}

UIWindow::CounterStates UIEventDeathScreen::GetCountersState() {
    return UISystem::DefaultGameplayCounterStates();
}

Routine UIEventDeathScreen::ShowAnimation() {
    Object().SetActive(true);
    for (SceneObject* hidden : {&contractText->Object(), &failedText->Object(), &failedImage->Object()})
        hidden->SetActive(false);
    content->SetActive(true);

    co_await ShowContractFailed(*shade, shadeAlpha_, *contractText, *failedText, *failedImage);
}

Routine UIEventDeathScreen::HideAnimation() {
    co_await NextTick();
    content->SetActive(false);
}

// Only the first tap counts, since a second one would cost a second play card.
void UIEventDeathScreen::Decide(const Event<>& choice) {
    if (IsOpened() && !std::exchange(isDecided_, true)) choice();
}

}  // namespace game
