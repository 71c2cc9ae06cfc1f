#include "framework/events/missions/missions_manager.h"

#include "framework/ui/window/ui_system.h"

namespace game {

void MissionsMenuController::OpenMissionsMenuWithAnimations() { UISystem::BuildAndShow<UIMissionsMenu>(); }

}  // namespace game
