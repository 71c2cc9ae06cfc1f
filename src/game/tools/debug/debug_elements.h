#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Marks the object that carries what works behind the debug menu.
class UIDebugExtensionsController final : public Component {};

// Anything on a page of the debug menu.
class UIDebugElement : public Component {};

class UIDebugWidget : public UIDebugElement {
public:
    virtual void Reset() {}  // to what it showed when it was made
    virtual void RefreshUI() {}
};

// Elements in the order in which they were added. How they lie is the template's affair.
class UIDebugGroup : public UIDebugElement {
public:
    void AddElement(UIDebugElement& element) { elements_.push_back(&element); }
    const std::vector<Ref<UIDebugElement>>& Elements() const { return elements_; }
    void ClearData();  // resets all widgets below it

private:
    std::vector<Ref<UIDebugElement>> elements_;
};
class UIDebugVerticalGroup final : public UIDebugGroup {};
class UIDebugHorizontalGroup final : public UIDebugGroup {};
class UIDebugGridGroup final : public UIDebugGroup {};

}  // namespace game
