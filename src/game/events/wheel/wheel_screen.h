#pragma once
#include "game/events/wheel/wheel_buttons.h"
#include "game/events/wheel/wheel_slots.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/ui/window/window.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Stars around the wheel, and many more while it turns.
class UIWheelRouletteFx final : public Component {
public:
    Ref<ParticleSystem> idle, spin;
    float SpinStopDuration = 1;  // seconds; `spin` ends so long before the wheel stops

    void Init();
    void PlayIdle();
    void StopIdle();
    void PlaySpin();
    void StopSpin();

private:
    static void InitParticleSystem(ParticleSystem& effect);
};

// The prize wheel of a live event. WheelRouletteScreenController runs it.
class UIWheelRouletteScreen final : public UIWindow {
public:
    Ref<CanvasGroup> mainCanvasGroup;
    Ref<UIWheelRouletteSlotContainer> SlotContainer;
    Ref<UIWheelRouletteButtons> Buttons;
    Ref<UIWheelRouletteFx> Fx;
    Ref<UIEventProgressBar> eventProgressBar;

    void InitEventProgressBar(const UIEventProgressBar::Model& model);
    void HideEventProgressBar();

    void Init() override;
    void Build() override {}
    bool IsPopup() const override { return false; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

}  // namespace game
