#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Marks the object with the components that work in the background of the debug menu.
class UIDebugExtensionsController final : public Component {};

// Anything on a page of the debug menu.
class UIDebugElement : public Component {};

class UIDebugWidget : public UIDebugElement {
public:
    virtual void Reset() {}  // goes back to the widget's initial value
    virtual void RefreshUI() {}
};

// Holds elements in the order in which they were added. The group's template decides how they are laid out.
class UIDebugGroup : public UIDebugElement {
public:
    void AddElement(UIDebugElement& element) { elements_.push_back(&element); }
    const std::vector<Ref<UIDebugElement>>& Elements() const { return elements_; }
    void ClearData();  // resets all widgets in the group

private:
    std::vector<Ref<UIDebugElement>> elements_;
};
class UIDebugVerticalGroup final : public UIDebugGroup {};
class UIDebugHorizontalGroup final : public UIDebugGroup {};
class UIDebugGridGroup final : public UIDebugGroup {};

}  // namespace game
