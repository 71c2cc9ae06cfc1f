#pragma once
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The pieces that AddMenus is put together from.
namespace game {

class UIMenuButtonsData;

void AddMainMenu(SharedScreens& screens);
const UIMenuButtonsData& CoreMenuButtons();
const UIMenuButtonsData& EventMenuButtons();  // in the live events

void AddSettings(SharedScreens& screens);
void AddMoreTokensPopup(SharedScreens& screens);
void AddRevivePopup(SharedScreens& screens);
void AddPause(SharedScreens& screens);
void AddAdvertScreen(SharedScreens& screens);
void AddLinkAccountWindow(SharedScreens& screens);

}  // namespace game
