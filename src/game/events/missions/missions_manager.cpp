#include "game/events/missions/missions_manager.h"

#include "game/ui/window/ui_system.h"

namespace game {

void MissionsMenuController::OpenMissionsMenuWithAnimations() { UISystem::BuildAndShow<UIMissionsMenu>(); }
void MissionsMenuController::OpenMissionsMenuStraight() { UISystem::BuildAndShow<UIMissionsMenu>(); }

}  // namespace game
