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

// --- of the shared scene
void AddBlocker(Scene& scene);  // shown from the start: the level takes it away when it is ready
void AddWarning(Scene& scene);
void AddTopCounters(Scene& scene);

}  // namespace game
