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

// The transition that opens and closes a level as a growing or shrinking hole. Every level scene has one.
UITransition& AddTransition(Scene& scene);
// A padlock over the middle of a widget that can be locked.
UILock& AddLock(RectTransform& place, float size = 110);
// Icons that fly to a counter when its amount grows.
UICurrencyAdder& AddIconFlight(RectTransform& parent, std::string_view icon);
// A place for a bar beside the coins, in the row of the currency counters. During play, that row shows only
// the coins. There is room for a badge at either end.
RectTransform& AddTopBar(RectTransform& column, std::string name);

// --- for the shared scene
void AddBlocker(Scene& scene);  // a UIBlocker, active until the level is ready
void AddWarning(Scene& scene);
void AddTopCounters(Scene& scene);

}  // namespace game
