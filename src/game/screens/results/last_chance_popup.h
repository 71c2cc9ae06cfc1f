#pragma once
#include <functional>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/core/event.h"
#include "game/widgets/button.h"

namespace game {

class UILevelProgessNode;

// Shows the player on the strip of his contract what he loses by giving up, and lets him choose.
class UILastChancePopup final : public Component {
public:
    static inline Event<> EventReviveButton;
    static inline Event<> EventLoseProgressButton;  // raised after the player has seen his progress vanish

    Ref<UILevelProgessNode> levelProgessNode;
    Ref<UIButton> reviveButton, loseProgressButton;
    Ref<CanvasGroup> canvasGroup;
    Color blinkingColor, passedColor, loseProgressColor;
    Ref<SceneObject> animationDummy;         // the panel
    Ref<Image> arrow;                        // points at the contract's first level
    Ref<RectTransform> lineStartRT, lineRT;  // from the level where the hero died to the arrow

    void Appear();
    void Disappear(std::function<void()> onComplete);
    void OnReviveButton();
    void OnLoseProgressButton();
    void ActivateReviveButton();

private:
    Routine AppearRoutine();
    Routine LoseProgress();
    void BuildStrip();
    Vec3 PlaceOfDeath() const;
    void SetButtonsInteractable(bool interactable);
};

}  // namespace game
