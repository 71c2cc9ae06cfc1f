#pragma once
#include <functional>
#include <vector>

#include "engine/scene/world.h"
#include "game/base/game.h"

namespace game {

// Every enabled component in the level that is a T, or implements the interface T: root by root, each depth
// first. Slow; for managers that search the level once.
template <typename T>
std::vector<T*> Find() {
    std::vector<T*> found = World::Current().ActiveScene().FindAll<T>();
    std::erase_if(found, [](T* match) { return !dynamic_cast<Component*>(match)->Enabled(); });
    return found;
}

// The candidate with the shortest straight distance, heights included; of equal ones the first. Null without
// candidates.
SceneObject* FindNearest(const SceneObject& me, const std::vector<SceneObject*>& candidates);
// The object's children become its siblings and stay where they are.
void AttachChildrenToParent(SceneObject& object);
// Calls the action for every object below the parent, for a child before its own children.
void DoFunctionForAllChilds(SceneObject& parent, const std::function<void(SceneObject&)>& action);

}  // namespace game
