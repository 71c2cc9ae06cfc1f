#include "game/events/menu/darkness.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/events/menu/event_button.h"
#include "game/menu/main_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kFadeTime = 1, kGlowDelay = 0.5f, kGlowTime = 1;  // seconds
constexpr float kGlowStart = 0.3f;                                // fraction of its size
}  // namespace

void UIDarknessEventTool::Build() {
    if (IsOpened() || eventType_ == EventType::None) return;
    eventButton_ = dynamic_cast<UIEventButton*>(&UISystem::Get<UIMainMenu>().GetEventButton(eventType_));
    eventButtonParent_ = eventButton_->Object().Parent();
    eventButton_->Object().SetParent(buttonHolder.Get());
    for (const std::type_index window : hidingWindowTypes) {
        if (!UISystem::Has(window)) continue;
        UISystem::RemoveShowingListener<&UIDarknessEventTool::HideSelf>(window, this);
        UISystem::AddShowingListener<&UIDarknessEventTool::HideSelf>(window, this);
    }
}

Routine UIDarknessEventTool::ShowAnimation() {
    Object().SetActive(true);
    if (!eventButton_) {  // without the button the player could not leave this window
        HideSelf();
        co_return;
    }
    glow->SetActive(false);
    tween::Kill(group.Get());
    group->alpha = 0;
    tween::Fade(*group, 1, kFadeTime);
    co_await Seconds(kGlowDelay);
    glow->SetPosition(eventButton_->GlowPosition());
    glow->SetLocalScale(kGlowStart);
    glow->SetActive(true);
    tween::Scale(*glow, 1, kGlowTime).SetEase(Ease::OutCirc);
    co_await Seconds(kGlowTime);
}

void UIDarknessEventTool::HideSelf() { UISystem::Hide<UIDarknessEventTool>(); }

Routine UIDarknessEventTool::HideAnimation() {
    if (eventButton_ && eventButtonParent_) eventButton_->Object().SetParent(eventButtonParent_.Get());
    eventButton_ = nullptr;
    eventType_ = EventType::None;
    co_return;
}

}  // namespace game
