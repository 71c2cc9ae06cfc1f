#pragma once
#include "game/core/text/localized_string.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The pieces that AddResultScreens is put together from.
namespace game {

void AddContractsScreen(SharedScreens& screens);
void AddDeathScreen(SharedScreens& screens);
void AddEventDeathScreen(SharedScreens& screens);
void AddTutorialFinalScreen(SharedScreens& screens);
void AddGemRushScreen(SharedScreens& screens);
void AddRateUsScreen(SharedScreens& screens);

// --- for several of them
inline const LocalizedString kLeave{"loc_event_leave", "LEAVE"};
// A line of text hung from the upper edge of the column, its middle this far below it.
Text& AddHeadline(RectTransform& column, std::string words, float below, float size, Color color = kWhite);
// The place of a key above the lower edge.
RectTransform& AddKeyPlace(RectTransform& column, std::string name, float above, Vec2 size = {520, 180});

}  // namespace game
