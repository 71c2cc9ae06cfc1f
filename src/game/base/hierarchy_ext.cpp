#include "game/base/hierarchy_ext.h"

#include "game/base/collection_ext.h"

namespace game {

SceneObject* FindNearest(const SceneObject& me, const std::vector<SceneObject*>& candidates) {
    if (candidates.empty()) return nullptr;
    return MinBy(candidates,
                 [&](const SceneObject* other) { return glm::distance(me.Position(), other->Position()); });
}

void AttachChildrenToParent(SceneObject& object) {
    for (SceneObject* child : std::vector(object.Children())) child->SetParent(object.Parent());
}

void DoFunctionForAllChilds(SceneObject& parent, const std::function<void(SceneObject&)>& action) {
    for (SceneObject* child : std::vector(parent.Children())) {
        action(*child);
        DoFunctionForAllChilds(*child, action);
    }
}

}  // namespace game
