#include "game/offers/roomy_shelves.h"

namespace game {

void RoomyShelves::OnWidgetFrame() {
    if (shelves.empty()) return;
    const float spare = view->Size().y - content->Size().y;
    const float height = shelves.front()->Size().y + spare / static_cast<float>(shelves.size());
    for (const Ref<RectTransform>& shelf : shelves)
        shelf->SetSize({shelf->Size().x, std::clamp(height, least, most)});
}

}  // namespace game
