#include "game/spare/helpers/scene_ext.h"

#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "game/base/routines.h"
#include "game/base/vector_ext.h"

namespace game {

SceneObject* FindDeep(SceneObject& root, std::string_view name) {
    if (root.Name() == name) return &root;
    for (SceneObject* child : root.Children())
        if (SceneObject* found = FindDeep(*child, name)) return found;
    return nullptr;
}

std::string GetPath(const SceneObject& object) {
    return (object.Parent() ? GetPath(*object.Parent()) : "") + "/" + object.Name();
}

SceneObject* GetParent(const std::string& path, std::string& parentPath) {
    const size_t end = path.rfind('/');
    parentPath = end == std::string::npos ? "" : path.substr(0, end);
    const std::string below = parentPath.starts_with('/') ? parentPath.substr(1) : parentPath;
    return below.empty() ? nullptr : World::Current().ActiveScene().Find(below);
}

bool isDirectParent(const SceneObject& ancestor, const SceneObject& object) {
    return &ancestor == &object || object.IsBelow(ancestor);
}

void RunActionToChildren(SceneObject& parent, const std::function<void(SceneObject&)>& action) {
    for (SceneObject* child : std::vector(parent.Children())) action(*child);
}

void RunActionToAllParents(SceneObject& start, const std::function<void(SceneObject&)>& action) {
    for (SceneObject* parent = start.Parent(); parent; parent = parent->Parent()) action(*parent);
}

void UpdateLine(SceneObject& line, Vec2 from, Vec2 to, float width, bool inWorld) {
    const Vec3 middle((from + to) * 0.5f, 0);
    const Quat along = RotateTo(to - from);
    if (inWorld) {
        line.SetPose({middle, along});
    } else {
        line.SetLocalPosition(middle);
        line.SetLocalRotation(along);
    }
    line.SetLocalScale({glm::distance(from, to), width, 1});
}

void SetNativeSizedSprite(Image& image, std::shared_ptr<Sprite> sprite) {
    if (sprite) image.Rectangle().SetSize(sprite->Size());
    image.sprite = std::move(sprite);
}

Routine WaitForClickRoutine(Button& button) { co_await ClickOn(button); }

RoutineHandle InvokeWithFrameDelay(Component& owner, std::function<void()> action) {
    if (owner.ActiveAndEnabled())
        return owner.StartRoutine(CommonCoroutines::WaitOneFrame(std::move(action)));
    Log::Error(owner.Object().Name() + " calls nobody back: its gameobject is disabled");
    return {};
}

}  // namespace game
