#include "game/widgets/world/overhead_text.h"

#include "engine/core/time.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/math_ext.h"

namespace game {

void OverheadText::OnCreated() { textDefaultLocalY_ = textMesh->Object().Parent()->LocalPosition().y; }

bool OverheadText::Show(int priority, const std::string& text, Color color, float existTime) {
    if (priority < priority_) return false;
    tween::Kill(this);
    priority_ = priority;
    existTimer_ = existTime;
    textMesh->text = text;
    textMesh->color = color;
    textMesh->Object().SetActive(true);
    Rise(0);
    return true;
}

void OverheadText::Rise(float part) {
    SceneObject& rising = *textMesh->Object().Parent();
    rising.SetLocalPosition(SetY(rising.LocalPosition(), textDefaultLocalY_ + part * upShiftHeight));
}

void OverheadText::SetText(int priority, const std::string& text, Color color, float existTime) {
    if (!Show(priority, text, color, existTime)) return;
    withIcon_ = false;
    icon->color.a = 0;
}

void OverheadText::SetTextWithIcon(int priority, const std::string& text, Color color,
                                   std::shared_ptr<Sprite> iconSprite, float existTime) {
    if (!Show(priority, text, color, existTime)) return;
    withIcon_ = true;
    icon->sprite = std::move(iconSprite);
    icon->color.a = 1;
    icon->Object().SetActive(true);
    icon->SetEnabled(true);
}

void OverheadText::OnFrame() {
    if (priority_ < 0) return;
    existTimer_ -= Time::Delta();
    if (existTimer_ < 0) return Clear();
    const float left = existTimer_ < fadeTime ? existTimer_ / fadeTime : 1;
    Rise(1 - left);
    if (left < 1) SetAlpha(left);
}

void OverheadText::SetAlpha(float alpha) {
    textMesh->color.a = alpha;
    if (withIcon_) icon->color.a = alpha;
}

void OverheadText::Clear() {
    priority_ = -1;
    textMesh->color.a = icon->color.a = 0;
    icon->SetEnabled(false);
    textMesh->Object().SetActive(false);
}

void OverheadText::Fade(float seconds) {
    if (priority_ < 0) return;  // otherwise the last text would come back
    tween::Value(this, 1, 0, seconds, [this](float alpha) {
        textMesh->color = kWhite.WithAlpha(alpha);
        SetAlpha(alpha);
    });
}

void OverheadText::HideForever(bool hide) {
    icon->Object().SetActive(!hide);
    textMesh->Object().SetActive(!hide);
}

SceneObject& OverheadText::GetIconTransform() const { return icon->Object(); }

}  // namespace game
