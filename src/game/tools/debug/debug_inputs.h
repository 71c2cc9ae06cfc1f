#pragma once
#include <string>

#include "engine/canvas/image.h"
#include "engine/canvas/pointer.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A field for a number, typed on the keyboard after a tap on the field. Return, or a tap elsewhere, ends the
// typing.
class UIDebugInputField final : public Component, public PointerHandler {
public:
    Event<const std::string&> Edited;  // raised with every key
    Ref<Text> text;
    Ref<Image> frame;

    void Show(const std::string& value);

    void OnPointerClick(const PointerEvent& event) override;
    void OnFrame() override;
    void OnDisabled() override { Edit(false); }

private:
    void Edit(bool edit);

    bool isEditing_ = false;
};

// A bar that follows the finger.
class UIDebugSlider final : public Component, public PointerHandler, public DragHandler {
public:
    Event<float> Moved;
    Ref<Image> fill;
    float min = 0, max = 1;
    bool wholeNumbers = false;

    void Show(double value);

    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }

private:
    void Follow(const PointerEvent& event);
};

}  // namespace game
