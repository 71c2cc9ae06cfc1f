#pragma once
#include <functional>
#include <vector>

#include "engine/scene/world.h"
#include "game/base/game.h"

namespace game {

// Every component in the level that is a T, also through an interface, and runs: roots in their order, each
// depth first. Slow; for managers that look around once.
template <typename T>
std::vector<T*> Find() {
    std::vector<T*> found = World::Current().ActiveScene().FindAll<T>();
    std::erase_if(found, [](T* match) { return !dynamic_cast<Component*>(match)->Enabled(); });
    return found;
}

// By the straight way, heights included; of two the first. Null for no candidates.
SceneObject* FindNearest(const SceneObject& me, const std::vector<SceneObject*>& candidates);
// The object's children become its siblings and stay where they are.
void AttachChildrenToParent(SceneObject& object);
// Everything below the parent, a child before its own children.
void DoFunctionForAllChilds(SceneObject& parent, const std::function<void(SceneObject&)>& action);

}  // namespace game
