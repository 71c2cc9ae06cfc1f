#pragma once
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Shelves that grow where a long screen would stay empty below them.
class RoomyShelves final : public Component {
public:
    Ref<RectTransform> view, content;  // the visible area, and what is scrolled in it
    std::vector<Ref<RectTransform>> shelves;
    float least = 0, most = 0;  // canvas units; the height of a shelf

    void OnWidgetFrame() override;
};

}  // namespace game
