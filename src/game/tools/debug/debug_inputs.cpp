#include "game/tools/debug/debug_inputs.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/rect_transform.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace game {

void UIDebugInputField::Show(const std::string& value) {
    if (!isEditing_) text->text = value;
}

void UIDebugInputField::Edit(bool edit) {
    isEditing_ = edit;
    frame->style.outline = edit ? 6 : 0;
}

void UIDebugInputField::OnPointerClick(const PointerEvent&) {
    Edit(true);
    text->text.clear();
}

void UIDebugInputField::OnFrame() {
    if (!isEditing_) return;
    std::string typed = text->text;
    for (const char* key : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "-"})
        if (Input::KeyDown(key) || Input::KeyDown(std::string("Keypad ") + key)) typed += key;
    if (Input::KeyDown("Backspace") && !typed.empty()) typed.pop_back();
    if (typed != text->text) {
        text->text = typed;
        Edited(typed);
    }
    const bool elsewhere = Input::MouseDown() && !Object().Rectangle()->Contains(Input::MousePosition());
    if (elsewhere || Input::KeyDown("Return")) Edit(false);
}

void UIDebugSlider::Show(double value) {
    fill->fillAmount = std::clamp((static_cast<float>(value) - min) / (max - min), 0.0f, 1.0f);
}

void UIDebugSlider::Follow(const PointerEvent& event) {
    const RectTransform& bar = *Object().Rectangle();
    const Rect rect = bar.LocalRect();
    const float part = std::clamp((bar.ScreenToLocal(event.position).x - rect.x) / bar.Size().x, 0.0f, 1.0f);
    float value = min + part * (max - min);
    if (wholeNumbers) value = std::round(value);
    Show(value);
    Moved(value);
}

}  // namespace game
