#pragma once
#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
class WorldText;
struct Sprite;
}  // namespace engine

namespace game {

// A short text above the hero: a perk's state, a reward just picked up. One of lower priority than the text
// on show is refused.
class OverheadText final : public Component {
public:
    float fadeTime = 0.4f;       // seconds, the last of a text's life
    float upShiftHeight = 0.5f;  // metres that the text rises while it fades
    Ref<WorldText> textMesh;     // its parent object is what rises
    Ref<SpriteRenderer> icon;

    void SetText(int priority, const std::string& text, Color color, float existTime);  // seconds
    void SetTextWithIcon(int priority, const std::string& text, Color color,
                         std::shared_ptr<Sprite> iconSprite, float existTime);
    void Clear();
    void Fade(float seconds);
    void HideForever(bool hide);            // until the next text
    SceneObject& GetIconTransform() const;  // for code that shows something else in its place

    void OnCreated() override;
    void OnFrame() override;

private:
    bool Show(int priority, const std::string& text, Color color, float existTime);
    void Rise(float part);
    void SetAlpha(float alpha);

    int priority_ = -1;  // -1: no text is shown
    float existTimer_ = 0;
    bool withIcon_ = false;
    float textDefaultLocalY_ = 0;
};

}  // namespace game
