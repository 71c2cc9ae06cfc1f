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

// Finds an object by its name: the root itself or one below it. Null when there is none.
SceneObject* FindDeep(SceneObject& root, std::string_view name);
std::string GetPath(const SceneObject& object);  // "/Level/Lamp"
// Sets `parentPath` to the part before the path's last "/", and returns the object there, or null.
SceneObject* GetParent(const std::string& path, std::string& parentPath);
// Whether the object is the ancestor itself or stands anywhere below it.
bool isDirectParent(const SceneObject& ancestor, const SceneObject& object);
void RunActionToChildren(SceneObject& parent, const std::function<void(SceneObject&)>& action);
void RunActionToAllParents(SceneObject& start, const std::function<void(SceneObject&)>& action);

// The objects of components; null for those that are gone.
template <typename T>
std::vector<SceneObject*> AsGameObject(const std::vector<Ref<T>>& components) {
    std::vector<SceneObject*> objects;
    for (const Ref<T>& component : components) objects.push_back(component ? &component->Object() : nullptr);
    return objects;
}

// Stretches a line, whose own length and width are 1, between two points.
void UpdateLine(SceneObject& line, Vec2 from, Vec2 to, float width, bool inWorld);
void SetNativeSizedSprite(Image& image, std::shared_ptr<Sprite> sprite);
Routine WaitForClickRoutine(Button& button);  // ends when the button is clicked or destroyed

// Calls the action in the next tick, unless the owner's object is inactive or gone by then. For a disabled
// owner it logs an error.
RoutineHandle InvokeWithFrameDelay(Component& owner, std::function<void()> action);

}  // namespace game
