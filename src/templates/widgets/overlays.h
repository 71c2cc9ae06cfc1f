#pragma once
#include <string_view>

#include "game/base/game.h"

namespace engine {
class Scene;
class RectTransform;
}  // namespace engine

namespace game {

class UICurrencyAdder;
class UILock;
class UITransition;

// The wipe of a level; every level scene has one.
UITransition& AddTransition(Scene& scene);
// A padlock over the middle of what is locked; inactive until something shows it.
UILock& AddLock(RectTransform& place, float size = 110);
// Icons that a counter lets fly to itself.
UICurrencyAdder& AddIconFlight(RectTransform& parent, std::string_view icon);
// The place of a bar in the row of the counters, where play shows the coins alone. There is room for a badge
// at either end.
RectTransform& AddTopBar(RectTransform& column, std::string name);

// --- of the shared scene
void AddBlocker(Scene& scene);  // shown from the start: the level takes it away when it is ready
void AddWarning(Scene& scene);
void AddTopCounters(Scene& scene);

}  // namespace game
