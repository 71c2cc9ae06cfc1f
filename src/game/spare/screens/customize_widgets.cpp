#include "game/spare/screens/customize_widgets.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr Vec2 kMark{260, 116}, kActiveMark{260, 140};
constexpr float kMarkTime = 0.6f;  // seconds
constexpr float kTapped = 1.2f, kTapTime = 0.2f;
}  // namespace

void CustomizeBtn::SetupBtn(const std::shared_ptr<Sprite>& background, bool active) {
    bgImg->sprite = background;
    btn->SetInteractable(active);
}

void CustomizeLebel::SetLabelText(const std::string& text, const std::shared_ptr<Sprite>& sprite) {
    labelText->text = text;
    labelImg->sprite = sprite;
}

void CustomizeMark::SetMarkActive(int index, bool instant) {
    if (marksRT.size() < 2) return;
    for (int i = 0; i < static_cast<int>(marksRT.size()); ++i) {
        RectTransform& mark = *marksRT[static_cast<size_t>(i)];
        const Vec2 size = i == index ? kActiveMark : kMark;
        tween::Kill(&mark);
        if (instant) {
            mark.SetSizeDelta(size);
        } else {
            tween::SizeDelta(mark, size, kMarkTime).SetEase(Ease::OutElastic, 0.5f, 0.3f);
        }
    }
}

void CustomizeScrollNode::SetupNodeBtn(int i, const std::shared_ptr<Sprite>& background, bool active) {
    btns.at(static_cast<size_t>(i))->SetupBtn(background, active);
}

void CustomizeScrollNode::ScaleBtn(int i) {
    SceneObject& button = btns.at(static_cast<size_t>(i))->Object();
    tween::Kill(&button);
    button.SetLocalScale(kTapped);
    tween::Scale(button, 1, kTapTime);
}

Vec3 CustomizeScrollNode::BtnPos(int i) const { return btns.at(static_cast<size_t>(i))->Object().Position(); }

}  // namespace game
