#include "game/level/flow/shop_mode.h"

#include "game/base/timer_service.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/level_end_functions.h"
#include "game/level_shop/proposal_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/road/progression/level_manager.h"

namespace game {
namespace {
constexpr float kShopDelay = 0.8f;  // seconds
constexpr float kCameraSpeed = 0.7f, kCameraDistance = 2;
}  // namespace

void GameModeShop::Init() {
    GameModeWithElevatorsIntro::Init();
    const LevelManager& levels = *LevelManager::instance;
    const bool hasShop = levels.IsShop() || (levels.CurrentLevelIndex() == 0 && !levels.IsTutorial());
    showProposal_ = hasShop && ProposalManager::IsProposalUnique();
    ProposalController::Closed.Add<&GameModeShop::CloseProposalScreen>(this);
    if (showProposal_) return;
    LevelEndFunctions::instance->FinishInstantly = true;
    EventCompleteLevel();
}

void GameModeShop::DeInit() { ProposalController::Closed.Remove<&GameModeShop::CloseProposalScreen>(this); }

void GameModeShop::StartIntro() {
    if (!showProposal_) return EventIntroEnded();
    GameModeWithElevatorsIntro::StartIntro();
    if (CameraController2::instance)
        CameraController2::instance->SetOnProposal(kCameraSpeed, kCameraDistance);
}

void GameModeShop::OnStartLevel() {
    if (showProposal_) SingletonTimer::AddTimer(kShopDelay, this, [] { ProposalController::ShowScreen(); });
}

void GameModeShop::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    hasMenu = false;
    parameters = {};
}

void GameModeShop::CloseProposalScreen() {
    PlayerStatsHandler::instance->SaveHealthArmor();
    WinLevel();
    if (CameraController2::instance) CameraController2::instance->StartGame();
}

}  // namespace game
