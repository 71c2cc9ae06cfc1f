#include "game/level/flow/contract_rewards.h"

#include <memory>

#include "engine/tweens/tween.h"
#include "game/core/sound/music_player.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

bool HasChests() { return UISystem::Has(typeid(UIBossRewardScreen)); }

Routine UntilClosed(Event<>& closed, Tracked& screen) {
    const auto raised = std::make_shared<bool>(false);
    closed.Add(&screen, [raised] { *raised = true; });
    co_await Until([raised] { return *raised; });
}

Routine ShowAll(std::function<void()> onClosed) {
    if (LevelManager::instance->IsTutorial()) {
        UIRateUsScreen* rating = UIRateUsScreen::instance.Get();
        const bool asks = rating && !UIRateUsScreen::IsRateShown();
        if (asks) {
            rating->ShowRatePopup();
            co_await UntilClosed(rating->EventClose, *rating);
        }
        if (UITutorialFinalScreen* screen = UITutorialFinalScreen::instance.Get()) {
            screen->AppearTutor();
            // The rating popup has darkened the level already, so this screen's shade is full at once.
            if (asks) tween::Kill(screen->shade.Get(), true);
            co_await UntilClosed(screen->EventClose, *screen);
        }
        co_return onClosed();
    }
    UIBossContractsScreen* contracts = UIBossContractsScreen::instance.Get();
    if (HasChests()) {
        UIBossRewardScreen& chests = UISystem::Get<UIBossRewardScreen>();
        // The contracts begin with a full shade when the chests' shade goes, or the level would flash.
        if (contracts)
            chests.Hidden.Add(contracts, [contracts] {
                contracts->Appear(false);
                tween::Kill(contracts->shadeImage.Get(), true);
            });
        UISystem::Show<UIBossRewardScreen>();
        co_await UIWindowExtensions::WaitForHideRoutine(&chests);
    } else if (contracts) {
        contracts->Appear(false);
    }
    if (contracts) co_await UntilClosed(contracts->EventClose, *contracts);
    onClosed();
}

}  // namespace

void BookContractRewards() {
    if (LevelManager::instance->IsTutorial()) {
        if (UITutorialFinalScreen* screen = UITutorialFinalScreen::instance.Get()) screen->Build();
        return;
    }
    if (HasChests()) UISystem::Build<UIBossRewardScreen>();
    if (UIBossContractsScreen* contracts = UIBossContractsScreen::instance.Get()) contracts->Build();
}

void ShowContractRewards(std::function<void()> onClosed) {
    if (MusicPlayer::instance) MusicPlayer::instance->GoSilent();
    GameModeController::instance->StartRoutine(ShowAll(std::move(onClosed)));
}

}  // namespace game
