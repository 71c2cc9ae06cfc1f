#pragma once
#include <vector>

#include "game/menu/menu_event_button.h"
#include "game/ui/window/onboarding.h"
#include "templates/widgets/shared_screens.h"

// What the live events add to the main menu.
namespace game {

// The buttons that open the events, at the left edge of the menu.
std::vector<Ref<MenuEventButton>> AddEventButtons(RectTransform& column);
float EndOfEventButtons();                  // distance from the upper edge at which the next button can stand
void AddEventMenu(SharedScreens& screens);  // the tower's screens, and the popup that sells tickets

}  // namespace game
