#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

class UIIceBaseLevelView;
class UIIceBaseLevelsProgressView;

// The map of the frozen base, and the popup that explains the event.
void AddIceBaseScreen(SharedScreens& screens);

// --- the screen's parts
UIIceBaseLevelView& AddLevelBanner(RectTransform& column);
UIIceBaseLevelsProgressView& AddLevelsRow(RectTransform& column);
void AddIceBaseOnboardingPopup(SharedScreens& screens);

}  // namespace game
