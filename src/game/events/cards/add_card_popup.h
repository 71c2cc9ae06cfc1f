#pragma once
#include <memory>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/ui/window/window.h"

namespace game {

class LocalTimer;
class UIButton;
class UITimerWidget;

// Sells a play card to a player who has none left, and tells when the next one comes by itself.
class UIAddCardPopup final : public UIWindow {
public:
    static inline Event<> BuyClicked;

    Ref<UIButton> buyButton, exitButton;
    Ref<Text> price;
    Ref<SceneObject> popup;
    Ref<CanvasGroup> canvasGroup;
    Ref<UITimerWidget> timer;

    void SetState(std::unique_ptr<LocalTimer> localTimer, int gemsPerCard);

    void Init() override;
    void Build() override {}
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    ~UIAddCardPopup() override;

private:
    void OnClickBuy() { BuyClicked(); }
    void OnClickExit();

    std::unique_ptr<LocalTimer> toNextCard_;
};

// Opens the popup and sells the card.
class AddCardPopupController final : public SingletonMono<AddCardPopupController> {
public:
    void Show(EventType eventType);

    void OnEnabled() override;

private:
    void BuyCard();
    void CloseWithEvent(EventType eventType);

    EventType eventType_ = EventType::None;
};

}  // namespace game
