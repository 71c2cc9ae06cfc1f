#pragma once
#include <map>
#include <typeindex>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The templates of widgets that are created during play, by the widget's class.
class WidgetTemplates {
public:
    // `build` adds a T to the object, among other things.
    template <typename T>
    void Add(std::string name, std::function<void(SceneObject&)> build) {
        templates_.insert_or_assign(typeid(T), Template{std::move(name), std::move(build)});
    }
    // Null when there is none for this class.
    template <typename T>
    const Template* Find() const {
        const auto found = templates_.find(typeid(T));
        return found == templates_.end() ? nullptr : &found->second;
    }

private:
    std::map<std::type_index, Template> templates_;
};

}  // namespace game
