#pragma once
#include "game/tools/debug/debug_constructor.h"

namespace engine {
class RectTransform;
}

namespace game {

UIDebugWidgetPrefabs DebugWidgetPrefabs();
void DarkenDebugPage(RectTransform& page);  // so that the text can be read over any level

}  // namespace game
