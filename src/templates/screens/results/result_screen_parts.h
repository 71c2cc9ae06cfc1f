#pragma once
#include "game/core/text/localized_string.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The parts from which AddResultScreens is built.
namespace game {

void AddContractsScreen(SharedScreens& screens);
void AddDeathScreen(SharedScreens& screens);
void AddEventDeathScreen(SharedScreens& screens);
void AddTutorialFinalScreen(SharedScreens& screens);
void AddGemRushScreen(SharedScreens& screens);
void AddRateUsScreen(SharedScreens& screens);

// --- shared by several screens
inline const LocalizedString kLeave{"loc_event_leave", "LEAVE"};
// A line of text whose middle is `below` canvas units under the column's upper edge.
Text& AddHeadline(RectTransform& column, std::string words, float below, float size, Color color = kWhite);
// A place for a button whose middle is `above` canvas units over the column's lower edge.
RectTransform& AddKeyPlace(RectTransform& column, std::string name, float above, Vec2 size = {520, 180});

}  // namespace game
