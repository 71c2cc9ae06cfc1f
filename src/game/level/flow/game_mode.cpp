#include "game/level/flow/game_mode.h"

#include "game/core/save/states_flow.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/player_transitions_handler.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_hero_loadout.h"
#include "game/road/progression/level_manager.h"

namespace game {

void GameMode::Init() {
    if (PlayerHeroLoadout::instance) PlayerHeroLoadout::instance->InitHero(HasDefaultWeapon());
}

void GameMode::BringHeroIn() {
    if (ElevatorStart* elevator = ElevatorStart::instance.Get())
        elevator->StartRoutine(elevator->StartAnimation());
    if (PlayerTransitionsHandler::instance) PlayerTransitionsHandler::instance->StartAnimation();
}

bool GameMode::IsInEventLevel() {
    return CurrentEvent() != EventType::None && CurrentFlow() != LevelFlowType::EventTower;
}

void GameMode::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    parameters = {};
    switch (CurrentFlow()) {
        case LevelFlowType::Missions:
        case LevelFlowType::EventTesla:
        case LevelFlowType::EventIceBase:
            hasMenu = !NeedToShowProposalScreen();
            break;
        case LevelFlowType::EventTower:
            parameters = {.Instantly = true, .WithMenuButtons = true};
            [[fallthrough]];
        default:
            hasMenu = true;
    }
}

bool GameMode::NeedToShowProposalScreen() const {
    const LevelManager& levels = *LevelManager::instance;
    switch (CurrentFlow()) {
        case LevelFlowType::EventTower:
            return false;
        case LevelFlowType::EventTesla:
            return gameModeType_ != game::GameModeType::Stealth && ProposalManager::IsProposalUnique();
        case LevelFlowType::EventIceBase:
            return true;
        case LevelFlowType::Missions:
            return levels.CurrentLevelIndex() == 0 && ProposalManager::IsProposalUnique();
        default:
            return levels.CurrentLevelIndex() == 0 && !levels.IsTutorial() &&
                   ProposalManager::IsProposalUnique();
    }
}

}  // namespace game
