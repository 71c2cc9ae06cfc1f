#include "game/events/menu/event_button.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/features/live_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/events/framework/event_availability.h"
#include "game/events/framework/event_settings.h"
#include "game/events/menu/darkness.h"
#include "game/events/menu/event_button_controller.h"
#include "game/events/menu/event_onboardings.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/lock.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
constexpr float kSlideWay = 700;                        // canvas units
constexpr float kSlideTime = 0.6f, kSlideDelay = 0.7f;  // seconds
constexpr float kFadeDelay = 0.2f, kOpenTime = 0.4f;    // from the locked look to the open one
constexpr float kSmall = 0.7f, kShrinkTime = 0.3f, kGrowTime = 0.5f, kOvershoot = 3;
}  // namespace

void UIEventButton::OnCreated() {
    enabledButton->Clicked.Add<&UIEventButton::OnEnter>(this);
    disabledButton->Clicked.Add<&UIEventButton::OnLocked>(this);
    exitButton->Clicked.Add<&UIEventButton::ExitTower>(this);
}

Vec3 UIEventButton::GlowPosition() const { return glowTransform->Position(); }
Vec3 UIEventButton::MessagePosition() const { return messageTransform->Position(); }

bool UIEventButton::ShouldBeShown() const {
    // An event's hub has only that event's button, which leads out.
    const EventType here = CurrentEvent();
    if (here != EventType::None && here != eventType) return false;
    return LiveEvents::current && EventAvailability::ShouldBeShown(eventType);
}
void UIEventButton::Build(const MainMenuParameters& parameters) {
    EventButtonControllerHub::instance->Get(eventType).InitWithEventButton(parameters, *this);
}

// --- how it looks

void UIEventButton::Setup(const Model& model) {
    model_ = model;
    if (!tween::IsRunning(&Object())) Object().SetActive(true);
    UpdateVisual();
    title->text = GetEventSettings(eventType).EventName();
}

std::string UIEventButton::OpensAtText() const {
    return LocalizedConstants::MissionsOpensAtContract.Value() + " " +
           std::to_string(model_.ContractIndexToEnable + 1);
}

void UIEventButton::UpdateVisual() {
    for (const Ref<SceneObject>& part : {enabledRoot, disabledRoot, exitRoot, particles})
        part->SetActive(false);
    for (const Ref<UITimerWidget>& widget : widgets) widget->Object().SetActive(false);
    for (const Ref<UIButton>& button : {enabledButton, disabledButton, exitButton})
        button->SetInteractable(true);
    for (const Ref<CanvasGroup>& group : {disabledRootCanvas, enabledRootCanvas}) {
        tween::Kill(group.Get());
        group->alpha = 1;
        tween::Kill(&group->Object());
        group->Object().SetLocalScale(1);
    }
    switch (model_.State) {
        case State::Started:
            return ShowStarted();
        case State::Finished:
            disabledRoot->SetActive(true);
            titleDisabled->text = GetEventSettings(eventType).EventName();
            return ShowTimers();
        case State::Disabled:
            disabledRoot->SetActive(true);
            // The button is also locked while a new cycle still has to be presented.
            titleDisabled->text = EventAvailability::IsUnlocked(eventType)
                                      ? GetEventSettings(eventType).EventName()
                                      : OpensAtText();
            return;
        case State::Exit:
            exitRoot->SetActive(true);
            titleExit->text = LocalizedConstants::Exit;
            exitButton->autoScale = false;
            exitButton->UpdateButton();
            Object().Rectangle()->SetAnchors(pivot->AnchorMin());
            Object().Rectangle()->SetAnchoredPosition(pivot->AnchoredPosition());
            return;
    }
    throw OutOfRangeError("State");
}

void UIEventButton::ShowStarted() {
    particles->SetActive(true);
    enabledRoot->SetActive(true);
    enabledButton->autoScale = true;
    enabledButton->UpdateButton();
    ShowTimers();
}

void UIEventButton::ShowTimers() {
    if (!model_.Timer) return;
    for (const Ref<UITimerWidget>& widget : widgets) {
        widget->SetTimer(*model_.Timer);
        widget->Object().SetActive(true);
    }
}

// --- what it does

void UIEventButton::OnEnter() {
    if (model_.State == State::Started) Click(eventType);
}

void UIEventButton::OnLocked() {
    if (model_.State == State::Finished && model_.Timer) {
        notificator->ShowMessage(MessagePosition(),
                                 LocalizedConstants::OpensIn.Format(widgets.front()->FormatRemainingTime()));
    } else {
        notificator->ShowMessage(MessagePosition(), OpensAtText());
    }
}

void UIEventButton::ExitTower() {
    exitButton->SetInteractable(false);
    BackClick(eventType);
}

// --- sliding in and unlocking

void UIEventButton::Show(bool playButtonShowStarted) {
    if (!Object().ActiveSelf() || playButtonShowStarted || !model_.ShowAnimated) {
        tween::Kill(&Object(), true);
        return;
    }
    RectTransform& key = *Object().Rectangle();
    const Vec2 place = key.AnchoredPosition();
    key.SetAnchoredPosition(place + showMoveDirection * kSlideWay);
    Object().SetActive(false);
    tween::MoveAnchored(key, place, kSlideTime)
        .SetId(&Object())
        .SetEase(Ease::OutCirc)
        .SetDelay(model_.Delay + kSlideDelay)
        .OnStart(this, [this] { Object().SetActive(true); });
}

bool UIEventButton::MustUnlock() const {
    const StartEventOnboarding* step = StartEventOnboarding::Current();
    return step && step->EventType() == eventType && !step->IsPresented();
}

Routine UIEventButton::UnlockAnimation() {
    co_await Seconds(onboardingWaitTime);
    if (!MustUnlock()) co_return;
    UIDarknessEventTool& darkness = UISystem::Get<UIDarknessEventTool>();
    darkness.PrepareShow(eventType);
    UISystem::BuildAndShow<UIDarknessEventTool>();
    co_await lock->UnlockAnimation();
    if (!MustUnlock()) co_return;  // the event has ended just now

    // If the menu is rebuilt from here on, the button has its open look.
    StartEventOnboarding::Current()->SetPresented();
    EventButtonControllerHub::instance->Get(eventType).FillModel(model_);
    enabledButton->SetInteractable(false);
    disabledButton->SetInteractable(false);
    enabledRoot->SetActive(true);
    enabledRootCanvas->alpha = 0;
    disabledRootCanvas->alpha = 1;
    tween::Fade(*disabledRootCanvas, 0, kOpenTime).SetDelay(kFadeDelay);
    tween::Fade(*enabledRootCanvas, 1, kOpenTime).SetDelay(kFadeDelay);
    for (const Ref<CanvasGroup>& group : {disabledRootCanvas, enabledRootCanvas}) {
        Sequence jump(&group->Object());
        jump.Append(tween::Scale(group->Object(), kSmall, kShrinkTime).SetEase(Ease::OutBack));
        jump.Append(tween::Scale(group->Object(), 1, kGrowTime).SetEase(Ease::OutBack, kOvershoot));
        if (group == disabledRootCanvas) jump.OnComplete(this, [this] { UpdateVisual(); });
    }
}

}  // namespace game
