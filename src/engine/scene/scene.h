#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace engine {

// A tree of objects that is loaded and destroyed as a whole.
class Scene {
public:
    const std::string& Path() const { return path_; }
    std::string Name() const;  // the path's last part, without ending
    const std::vector<SceneObject*>& Roots() const { return roots_; }

    SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    // Every component that is a T, depth first in root order, also through a base class or interface.
    template <typename T>
    std::vector<T*> FindAll(bool inactiveToo = false) const {
        std::vector<T*> found;
        if (!ComponentClass::HasAny<T>()) return found;
        for (const SceneObject* root : roots_) root->CollectBelow(found, inactiveToo);
        return found;
    }
    SceneObject* Find(std::string_view path) const;

private:
    friend class SceneObject;
    friend class World;
    explicit Scene(std::string path) : path_(std::move(path)) {}

    std::string path_;
    std::vector<SceneObject*> roots_;
    bool asleep_ = false;
};

// What World's SceneSource returns for a scene that it has read and checked. `build` creates the objects,
// once the old scene is gone.
struct SceneRecipe {
    std::function<void(Scene&)> build;
    std::string companion;  // path of a scene that LoadScene loads beside this one; empty for none
};

}  // namespace engine
