#include "game/level/flow/start_shop.h"

#include <memory>

#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/level_shop/proposal_controller.h"
#include "game/player/inventory/player_item.h"
#include "game/road/progression/level_progress_node_handler.h"

namespace game {

void ShowStartShop() {
    // The items that the hero's stars give him for a contract take effect now, or the shop would sell him
    // armour that he gets for nothing when play begins.
    if (Gameplay::startsContract)
        for (PlayerItem* item : HeroManager::instance->GetAutoGivenItems(HeroManager::GetSelected()))
            item->Bought();
    constexpr float kCameraSpeed = 0.8f, kDistance = 1.5f;
    if (CameraController2::instance) CameraController2::instance->SetOnProposal(kCameraSpeed, kDistance);
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->MakeRoom();
    ProposalController::ShowScreen();
}

void ShowStartShop(Tracked& mode, std::function<void()> then) {
    const auto handler = std::make_shared<int>();
    *handler = ProposalController::Closed.Add(&mode, [handler, then = std::move(then)] {
        ProposalController::Closed.Remove(*handler);
        PlayerStatsHandler::instance->SaveHealthArmor();
        TutorialState::instance->OnboardingShop.SetValue(false);
        then();
    });
    ShowStartShop();
}

}  // namespace game
