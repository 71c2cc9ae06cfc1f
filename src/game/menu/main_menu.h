#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "game/core/types/flow_types.h"
#include "game/level/flow/before_play.h"
#include "game/level/flow/main_menu_parameters.h"
#include "game/ui/window/window.h"

namespace game {

class UIButton;
class MenuEventButton;
class MenuEventHeader;
class UIInfinityLoop;
class UIMainMenuButton;
class UIMenuButtonsData;
class UIOfferWidgetBase;
class UISpecialOfferButton;
enum class HeroType;

// Lies over a level between its intro and the start of play. The player starts with the play button or, in
// most levels, by simply touching the screen; from here he also reaches heroes, missions, offers and events.
class UIMainMenu final : public UIWindow {
public:
    static inline Event<>& StartLevel = BeforePlay::EventStartLevel;
    static inline Event<UIMainMenuButton&> EventButtonCreated;

    const UIMenuButtonsData* buttonsData = nullptr;
    const UIMenuButtonsData* eventButtonsData = nullptr;  // in the hub of the tower event
    Ref<SceneObject> buttonsPanel;
    Ref<SceneObject> buttonsHolder;
    Ref<Image> background;         // of the buttons
    Ref<SceneObject> questButton;  // optional
    std::vector<Ref<MenuEventButton>> eventButtons;
    Ref<UISpecialOfferButton> limitedOfferButton;
    std::vector<Ref<UIOfferWidgetBase>> offers;
    Ref<SceneObject> settings;
    Ref<UIInfinityLoop> uiInfinityLoop;  // shows the player how to start the level
    Vec2 loopTutorialPosition{0};        // anchored position of that hint when there are no buttons
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> tapBlocker;  // around the buttons, where a finger that misses must not start the level
    Ref<UIButton> playButton;
    Ref<MenuEventHeader> uiEventHeader;  // optional

    void OnTap();  // the player has tapped the play button
    void Open();   // builds and shows the menu
    MenuEventButton& GetEventButton(EventType eventType) const;
    MenuEventHeader& Header() const;
    // Opens the menu, which presents the current onboarding. An open menu does so at once.
    static void ShowForOnboarding();
    // False in levels without a menu or whose menu has no buttons, as in the tutorial: no onboarding can
    // point at a button there.
    static bool WillHaveButtons();

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override;
    CounterStates GetCountersState() override;
    void Destroy() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    // --- contents
    void CreateButtons();
    void FitRow(float count);
    void BuildQuestButton();
    void BuildLimitedOffer();
    void OnOffersChanged();
    void WaitForIntro();
    bool IsEventButtonAllowed(const MenuEventButton& button) const;
    void SetButtonsInteractable(bool interactable);

    // --- showing
    void ShowGameplayControls();
    void ShowPlayButton();
    void HidePlayControls();
    Routine PrepareOnboardingRoutine();
    Routine PrepareWhenShownRoutine();
    Routine MissionsUnlockRoutine();

    // --- the offer of more tokens
    void TryMoreTokensPopup();
    void OnMoreTokensPopupShowing();
    void OnMoreTokensPopupHiding();
    void OnHeroUpgrading(HeroType) { heroUpgraded_ = true; }

    void RaiseStartLevelEvent();

    MainMenuParameters parameters_;
    std::vector<Ref<UIMainMenuButton>> buttons_;  // made once, when they are first shown
    bool heroUpgraded_ = false;
    bool playButtonShowStarted_ = false;
    bool moreTokensPopupAppeared_ = false;
    bool fadeWindow_ = false;  // the level begins: the menu fades away
};

}  // namespace game
