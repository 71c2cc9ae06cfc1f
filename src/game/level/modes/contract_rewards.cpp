#include "game/level/modes/contract_rewards.h"

#include <memory>

#include "game/core/sound/music_player.h"
#include "game/level/modes/game_mode_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

Routine UntilClosed(Event<>& closed, Tracked& screen) {
    const auto raised = std::make_shared<bool>(false);
    closed.Add(&screen, [raised] { *raised = true; });
    co_await Until([raised] { return *raised; });
}

Routine ShowAll(std::function<void()> onClosed) {
    if (LevelManager::instance->IsTutorial()) {
        UIRateUsScreen* rating = UIRateUsScreen::instance.Get();
        if (rating && !UIRateUsScreen::IsRateShown()) {
            rating->ShowRatePopup();
            co_await UntilClosed(rating->EventClose, *rating);
        }
        if (UITutorialFinalScreen* screen = UITutorialFinalScreen::instance.Get()) {
            screen->AppearTutor();
            co_await UntilClosed(screen->EventClose, *screen);
        }
        co_return onClosed();
    }
    const bool hasChests = UISystem::Has(typeid(UIBossRewardScreen));
    UIBossContractsScreen* contracts = UIBossContractsScreen::instance.Get();
    if (hasChests) UISystem::Build<UIBossRewardScreen>();
    if (contracts) contracts->Build();
    if (hasChests) {
        UISystem::Show<UIBossRewardScreen>();
        co_await UIWindowExtensions::WaitForHideRoutine(&UISystem::Get<UIBossRewardScreen>());
    }
    if (contracts) {
        contracts->Appear(false);
        co_await UntilClosed(contracts->EventClose, *contracts);
    }
    onClosed();
}

}  // namespace

void ShowContractRewards(std::function<void()> onClosed) {
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    GameModeController::instance->StartRoutine(ShowAll(std::move(onClosed)));
}

}  // namespace game
