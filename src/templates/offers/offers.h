#pragma once
#include <vector>

#include "templates/widgets/shared_screens.h"

namespace game {

class UIOfferWidgetBase;

// Adds the shop and the offers, with the controllers that decide when they come and what they give.
void AddOffers(SharedScreens& screens);
// Adds the buttons of the tower event's offers, in a column. Each button is shown as long as its offer runs.
std::vector<Ref<UIOfferWidgetBase>> AddOfferButtons(RectTransform& place);

}  // namespace game
