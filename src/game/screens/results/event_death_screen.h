#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/core/types/flow_types.h"
#include "game/ui/window/window.h"
#include "game/widgets/button.h"

namespace game {

// Shown when a level of a live event was lost: the player tries again or leaves. The screen only raises an
// event for his choice; the level's flow acts on it.
class UIEventDeathScreen final : public UIWindow {
public:
    static inline Event<> RetryClicked;
    static inline Event<> ExitClicked;

    Ref<SceneObject> content;  // all that is seen
    Ref<Image> shade;
    Ref<Text> contractText, failedText;
    Ref<Image> failedImage;
    Ref<UIButton> retryButton, exitButton;
    Ref<SceneObject> cards;  // shown when the event has play cards
    Ref<Text> cardAmount;

    void SetRetryActive(bool isEnabled) { retryButton->Object().SetActive(isEnabled); }

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // coming back would offer the choice again
    Parameters GetParameters() override { return WithoutLevel(); }
    CounterStates GetCountersState() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void OnRetry() { Decide(RetryClicked); }
    void OnExit() { Decide(ExitClicked); }
    void Decide(const Event<>& choice);

    bool isDecided_ = false;
    float shadeAlpha_ = 0;  // the shade's alpha at rest
};

}  // namespace game
