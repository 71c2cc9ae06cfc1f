#include "game/menu/main_menu.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/joystick.h"
#include "game/core/features/quests.h"
#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_places.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/menu/infinity_loop.h"
#include "game/menu/menu_buttons_data.h"
#include "game/menu/menu_event_button.h"
#include "game/menu/more_tokens_popup.h"
#include "game/offers/limited_hero_offer.h"
#include "game/offers/offer_widget.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {

constexpr float kFadeTime = 0.3f;  // seconds
// How the play button appears: seconds before it does, seconds in which it grows, scale from which it grows.
constexpr float kPlayDelay = 0.7f, kPlayTime = 0.6f, kPlayScale = 0.33f;

bool IsTowerHub() { return CurrentFlow() == LevelFlowType::EventTower; }
FloatingJoystick* Stick() { return dynamic_cast<FloatingJoystick*>(Joystick::instance.Get()); }

// The level flow listens to StartLevel only while the player may begin.
bool CanLevelStart() { return !UIMainMenu::StartLevel.Empty(); }

}  // namespace

void UIMainMenu::Init() {
    BeforePlay::EventMenuWanted.Add<&UIMainMenu::Open>(this);
    BeforePlay::EventNewsEnded.Add<&UIMainMenu::WaitForIntro>(this);
    UIHeroInfoMenu::EventUpgrading.Add<&UIMainMenu::OnHeroUpgrading>(this);
    UIOfferWidgetBase::EventOffersChanged.Add<&UIMainMenu::OnOffersChanged>(this);
    UISystem::AddShowingListener<&UIMainMenu::OnMoreTokensPopupShowing, UIMoreTokensPopup>(this);
    UISystem::AddHidingListener<&UIMainMenu::OnMoreTokensPopupHiding, UIMoreTokensPopup>(this);
}

void UIMainMenu::OnOffersChanged() { UISystem::BuildIfOpened<UIMainMenu>(); }

// An onboarding before the level's intro may have opened the menu. The menu is hidden again here: after the
// intro it is shown anew, and that would close any window that the player had opened from it.
void UIMainMenu::WaitForIntro() {
    if (!CanLevelStart()) UISystem::HideIfOpened<UIMainMenu>();
}

void UIMainMenu::Open() { UISystem::BuildAndShow<UIMainMenu>(); }

void UIMainMenu::Destroy() { UIHeroInfoMenu::EventUpgrading.Remove<&UIMainMenu::OnHeroUpgrading>(this); }

// --- contents

void UIMainMenu::Build() {
    parameters_ = LevelFlowController::GetParameters();
    const bool withButtons = parameters_.WithMenuButtons;
    if (withButtons && buttons_.empty()) CreateButtons();
    const auto leadsSomewhere = [](const Ref<UIMainMenuButton>& button) { return button->LeadsSomewhere(); };
    const bool hasRow = withButtons && std::ranges::any_of(buttons_, leadsSomewhere);
    buttonsPanel->SetActive(hasRow);
    if (hasRow) FitRow(static_cast<float>(std::ranges::count_if(buttons_, leadsSomewhere)));
    tapBlocker->SetActive(hasRow && !IsTowerHub());

    for (const Ref<MenuEventButton>& button : eventButtons) {
        if (IsEventButtonAllowed(*button)) {
            button->Build(parameters_);
        } else {
            button->Object().SetActive(false);
        }
    }
    BuildQuestButton();
    if (uiEventHeader) {
        uiEventHeader->Object().SetActive(IsTowerHub() && withButtons);
        if (uiEventHeader->Object().ActiveSelf()) uiEventHeader->Build();
    }
    settings->SetActive(!IsTowerHub() && withButtons);
    BuildLimitedOffer();
    for (const Ref<UIOfferWidgetBase>& offer : offers) {
        if (offer->IsExist()) {
            offer->Show();
        } else {
            offer->Hide();
        }
    }
    if (!IsOpened()) playButton->Object().SetActive(false);
}

void UIMainMenu::BuildQuestButton() {
    if (questButton)
        questButton->SetActive(!IsTowerHub() && parameters_.WithMenuButtons &&
                               !Quests::Get().IsQuestLogicLocked());
}

// Makes the row's background as wide as its buttons need, and centres it.
void UIMainMenu::FitRow(float count) {
    constexpr float kRoom = 24;  // canvas units beside each button
    const float width = count * (buttons_.front()->Object().Rectangle()->Size().x + kRoom) + 2 * kRoom;
    RectTransform& panel = *buttonsPanel->Rectangle();
    const float most = panel.Object().Parent()->Rectangle()->Size().x;
    panel.SetAnchors({0.5f, 0}).SetSizeDelta({std::min(width, most), panel.SizeDelta().y});
}

void UIMainMenu::CreateButtons() {
    const UIMenuButtonsData& data = *(CurrentEvent() != EventType::None ? eventButtonsData : buttonsData);
    background->color = data.BackgroundColor();
    for (int i = 0; i < data.ButtonsLength(); ++i) {
        UIMainMenuButton& button = data.Instantiate(i, *buttonsHolder);
        button.Object().SetActive(button.LeadsSomewhere());
        buttons_.push_back(&button);
        EventButtonCreated(button);
    }
}

void UIMainMenu::BuildLimitedOffer() {
    UISpecialOfferButton::Model model;
    if (parameters_.WithMenuButtons && !IsTowerHub())
        model = LimitedHeroOfferController::instance->GetButtonModel();
    limitedOfferButton->Object().SetActive(static_cast<bool>(model.Timer));
    if (model.Timer) limitedOfferButton->SetModel(std::move(model));
}

bool UIMainMenu::IsEventButtonAllowed(const MenuEventButton& button) const {
    const LevelFlowType flow = CurrentFlow();
    return button.ShouldBeShown() && (flow == LevelFlowType::EventTower ||
                                      (flow == LevelFlowType::Core && parameters_.WithMenuButtons));
}

MenuEventButton& UIMainMenu::GetEventButton(EventType eventType) const {
    for (const Ref<MenuEventButton>& button : eventButtons)
        if (button->eventType == eventType) return *button;
    throw Error("the main menu has no button for this event");
}

MenuEventHeader& UIMainMenu::Header() const { return *uiEventHeader; }

UIWindow::CounterStates UIMainMenu::GetCountersState() {
    return parameters_.WithMenuButtons ? UIWindow::GetCountersState()
                                       : UISystem::DefaultGameplayCounterStates();
}

UIWindow::Parameters UIMainMenu::GetParameters() {
    return {.counterStates = GetCountersState(),
            .JoystickEnabled = !parameters_.WithPlayButton && !IsTowerHub() && CanLevelStart(),
            .UILightEnabled = false,
            .LevelProgressNodeEnabled = true,
            .ClearWindowStackOnShow = true};
}

void UIMainMenu::SetButtonsInteractable(bool interactable) {
    for (const Ref<UIMainMenuButton>& button : buttons_) button->SetInteractable(interactable);
}

// --- coming and going

Routine UIMainMenu::ShowAnimation() {
    if (Gameplay::introStarted) WaitForIntro();
    if (!IsOpened()) co_return;
    TryMoreTokensPopup();
    if (IsTowerHub()) {
        if (Stick()) {
            Stick()->SetEnabled(false);
            Stick()->Object().SetActive(false);
        }
    } else if (Stick()) {
        Stick()->RemoveAppearListener<&UIMainMenu::RaiseStartLevelEvent>(this);
        Stick()->AddAppearListener<&UIMainMenu::RaiseStartLevelEvent>(this);
        if (!IsOpened()) co_return;  // the player is steering already
    }
    const UIBlocker::Hold blocker;
    co_await NextTick();
    Object().SetActive(true);
    ShowGameplayControls();
    playButton->SetInteractable(true);
    tween::Kill(canvasGroup.Get());
    canvasGroup->alpha = 1;
    if (!parameters_.Instantly) {
        SetButtonsInteractable(false);
        canvasGroup->alpha = 0;
        co_await tween::Fade(*canvasGroup, 1, kFadeTime);
    }
    SetButtonsInteractable(true);
    co_await PrepareOnboardingRoutine();
}

void UIMainMenu::ShowGameplayControls() {
    for (const Ref<MenuEventButton>& button : eventButtons) button->Show(playButtonShowStarted_);
    if (IsTowerHub() || !CanLevelStart() || UISystem::IsOpened<UIMoreTokensPopup>())
        return HidePlayControls();
    if (parameters_.WithPlayButton) {
        uiInfinityLoop->Object().SetActive(false);
        return ShowPlayButton();
    }
    if (!buttonsPanel->ActiveSelf())
        uiInfinityLoop->Object().Rectangle()->SetAnchoredPosition(loopTutorialPosition);
    uiInfinityLoop->Appear();
}

void UIMainMenu::HidePlayControls() {
    for (SceneObject* control : {&playButton->Object(), &uiInfinityLoop->Object()}) {
        tween::Kill(control);
        control->SetActive(false);
    }
}

void UIMainMenu::ShowPlayButton() {
    SceneObject& button = playButton->Object();
    tween::Kill(&button);
    if (std::exchange(playButtonShowStarted_, true)) {
        button.SetActive(true);
        button.SetLocalScale(1);
        return;
    }
    button.SetLocalScale(kPlayScale);
    tween::Scale(button, 1, kPlayTime)
        .SetEase(Ease::OutCirc)
        .SetDelay(kPlayDelay)
        .OnStart(&button, [&button] { button.SetActive(true); });
}

Routine UIMainMenu::HideAnimation() {
    if (Stick()) Stick()->RemoveAppearListener<&UIMainMenu::RaiseStartLevelEvent>(this);
    SetButtonsInteractable(false);
    tween::Kill(canvasGroup.Get(), true);
    if (std::exchange(fadeWindow_, false)) {
        co_await tween::Fade(*canvasGroup, 0, kFadeTime);
    } else {
        co_await NextTick();
    }
}

// --- the start of the level

void UIMainMenu::OnTap() {
    if (!CanLevelStart() || UISystem::instance->WindowStackCount() != 0) return;
    PlayUiSound(AudioPlace::UI_Button_Click);
    RaiseStartLevelEvent();
}

void UIMainMenu::RaiseStartLevelEvent() {
    if (!IsOpened() || !Gameplay::introStarted) return;
    SetButtonsInteractable(false);
    playButton->SetInteractable(false);
    limitedOfferButton->Disable();
    if (Stick()) Stick()->RemoveAppearListener<&UIMainMenu::RaiseStartLevelEvent>(this);
    StartLevel();
    fadeWindow_ = true;
    UISystem::Hide<UIMainMenu>();
}

}  // namespace game
