#pragma once
#include "engine/tweens/tween.h"
#include "game/ui/window/window.h"

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

namespace game {

class UIButton;

// A panel that grows in over a darkened screen and closes with the cross at its corner. Its template finds
// these parts in a PopupFrame, which fills them in: AddPopup(...).Fill<UISettings>([&](UISettings& popup)
// {...}).
class UIPopup : public UIWindow {
public:
    Ref<Image> shade;  // takes the touches beside the panel
    Ref<SceneObject> panel;
    Ref<UIButton> closeButton;

    void Init() override;  // an override must call this, too
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    bool IsPopup() const override { return true; }
    virtual void Close();

protected:
    // Fade the shade in and out: the whole screen would flash if it came and went at once.
    Tween Darken(float seconds);
    Tween Clear(float seconds);
};

// A popup whose panel vanishes quickly, before the shade. It clicks as it opens and closes, so buttons that
// only open or close it are silent.
class UISwiftPopup : public UIPopup {
public:
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

}  // namespace game
