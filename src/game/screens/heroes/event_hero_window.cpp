#include "game/screens/heroes/event_hero_window.h"

#include "game/screens/counters/event_progress_bar.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

void UIEventHeroWindow::Init() { closeButton->Clicked.Add<&UIEventHeroWindow::Close>(this); }
void UIEventHeroWindow::Close() { UISystem::Hide<UIEventHeroWindow>(); }

void UIEventHeroWindow::SetRewardAmount(EventType eventType, int shardsAmount) {
    const auto shards = Reward::Make(true, "", {{RewardType::Shards, shardsAmount}});
    if (const auto model = UIEventProgressBar::ModelFor(eventType, {shards})) shardsView->Init(*model);
}

Routine UIEventHeroWindow::ShowAnimation() {
    hasBegun_ = false;
    shardsView->Object().SetActive(true);
    Object().SetActive(true);
    co_await NextTick();
}

Routine UIEventHeroWindow::HideAnimation() {
    shardsView->Object().SetActive(false);
    co_await NextTick();
}

void UIEventHeroWindow::OnFrame() {
    const bool isShowing = shardsView->scaleRoot->ActiveSelf();
    if (hasBegun_ && !isShowing && IsOpened()) Close();
    hasBegun_ |= isShowing;
}

}  // namespace game
