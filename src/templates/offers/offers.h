#pragma once
#include <vector>

#include "templates/widgets/shared_screens.h"

namespace game {

class UIOfferWidgetBase;

// The shop and the offers, with all that decides when they come and what they give.
void AddOffers(SharedScreens& screens);
// The way to those of the tower event from its hub, above each other; each is there as long as its offer.
std::vector<Ref<UIOfferWidgetBase>> AddOfferButtons(RectTransform& place);

}  // namespace game
