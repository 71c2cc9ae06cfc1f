#include "engine/scene/component_class.h"

namespace engine {

void ComponentClass::Add(Component& component) {
    if (members_.empty()) ++changes_;
    component.class_ = this;
    component.classIndex_ = members_.size();
    members_.push_back(&component);
}

void ComponentClass::Remove(Component& component) {
    ComponentClass& known = *component.class_;
    Component* last = known.members_.back();
    last->classIndex_ = component.classIndex_;
    known.members_[component.classIndex_] = last;
    known.members_.pop_back();
    if (known.members_.empty()) ++changes_;
}

}  // namespace engine
