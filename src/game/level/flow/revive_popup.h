#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/flow_types.h"
#include "game/level/flow/revive_controller.h"
#include "game/ui/window/popup.h"

namespace game {

class UIAdButton;
class UIButton;

// Shows the offer of a second life and how long it still holds. ReviveController acts on the player's choice.
class UIRevivePopup final : public UIPopup {
public:
    static inline Event<> GemButtonClicked;
    static inline Event<> PrepareAdShow;  // raised just before the advert
    static inline Event<bool> AdWatchResultAcquired;
    static inline Event<> CloseButtonClicked;

    // What lies behind the panel in an event.
    struct BackgroundBinding {
        game::EventType EventType;
        Ref<SceneObject> Root;
    };

    Ref<Text> timerText;
    Ref<Image> timerProgressImage;
    Color warningTimerTextColor = Color::Hex(0xFF5470);
    int warningStartRemainingTime = 3;  // seconds
    Ref<SceneObject> warningBounceRoot;
    float warningBounceDuration = 0.4f;  // seconds
    float warningBouncePunchScale = 0.25f;
    Ref<UIButton> gemButton;
    Ref<Text> gemPriceText;
    Ref<UIAdButton> adButton;
    Ref<CanvasGroup> closeButtonCanvasGroup;
    std::vector<BackgroundBinding> backgroundBindings;

    void Init() override;
    void Build() override;
    void Close() override;
    CounterStates GetCountersState() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    static const ReviveController::Model& Model() { return ReviveController::instance->GetModel(); }
    Routine TimerRoutine();
    void RefreshTimerViews();
    void BounceWarning();
    void SetButtonsInteractable(bool interactable);

    Vec3 popupScaleBackup_{1};
    Color timerTextColorBackup_ = kWhite;
    Vec3 warningBounceScaleBackup_{1};
    RoutineHandle timerRefresh_;
};

}  // namespace game
