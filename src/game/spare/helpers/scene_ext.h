#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Button;
class Image;
struct Sprite;
}  // namespace engine

// The rarer operations on objects and their tree; the common ones are in hierarchy_ext.h.
namespace game {

SceneObject* FindDeep(SceneObject& root, std::string_view name);  // the root counts; null when there is none
std::string GetPath(const SceneObject& object);                   // "/Level/Lamp"
// What stands before the last "/" of a path, and the object there; null when there is none.
SceneObject* GetParent(const std::string& path, std::string& parentPath);
bool isDirectParent(const SceneObject& ancestor, const SceneObject& object);  // the object itself counts
void RunActionToChildren(SceneObject& parent, const std::function<void(SceneObject&)>& action);
void RunActionToAllParents(SceneObject& start, const std::function<void(SceneObject&)>& action);

// The objects of components; null for those that are gone.
template <typename T>
std::vector<SceneObject*> AsGameObject(const std::vector<Ref<T>>& components) {
    std::vector<SceneObject*> objects;
    for (const Ref<T>& component : components) objects.push_back(component ? &component->Object() : nullptr);
    return objects;
}

// Stretches a line, one unit long and wide, between two points.
void UpdateLine(SceneObject& line, Vec2 from, Vec2 to, float width, bool inWorld);
void SetNativeSizedSprite(Image& image, std::shared_ptr<Sprite> sprite);
Routine WaitForClickRoutine(Button& button);  // until it is clicked, or gone

// Calls back after the next tick, unless the owner is gone by then. One that is switched off is an error in
// the log.
RoutineHandle InvokeWithFrameDelay(Component& owner, std::function<void()> action);

}  // namespace game
