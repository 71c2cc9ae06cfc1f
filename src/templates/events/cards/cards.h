#pragma once
#include "templates/widgets/shared_screens.h"

namespace game {

class UIEventCardsView;

void AddCardPopup(SharedScreens& screens);
// The row of play cards with the time to the next card, 490 canvas units wide and 120 high.
UIEventCardsView& AddCardsView(RectTransform& parent, Vec2 anchor, Vec2 position);

}  // namespace game
