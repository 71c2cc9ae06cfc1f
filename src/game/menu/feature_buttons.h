#pragma once
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/menu/button_states.h"
#include "game/menu/main_menu_button.h"

namespace game {

class UILock;
class UIPopUpNotificator;
enum class RewardType;

// Opens the hero menu; shows a badge when a hero can be upgraded.
class UIHeroesButton final : public UIMainMenuButton {
public:
    void OpenHeroesWindow();
    bool LeadsSomewhere() const override;

    void OnStarted() override;

private:
    void OnWalletChanged(RewardType type, int delta, int amount, const std::string& reason);
    void Refresh();

    Ref<UIButtonStates> buttonStates_;
};

// Opens the missions, once the player has come far enough.
class UIMissionsButton final : public UIMainMenuButton {
public:
    static inline Event<> EventClicked;  // the player wants to see the missions, which are unlocked

    Ref<UILock> uiLock;
    Ref<UIPopUpNotificator> popUpNotificator;

    void OnClick();
    bool LeadsSomewhere() const override;
    RectTransform& ButtonRectTransform() const { return *button->Object().Rectangle(); }

    // --- for the animation that shows the player that the missions are unlocked now
    void Disable();           // the button looks locked once more
    Routine EnableRoutine();  // shows how the lock breaks
    Routine ShowClick();

    void OnStarted() override;
    void OnEnabled() override;

private:
    void Refresh();
    void ShowLockMessage();

    Ref<UIButtonStates> states_;
    bool isDisabled_ = false;
};

// Announces a mode that is still to come.
class UIPvpButton final : public UIMainMenuButton {
public:
    Ref<UIPopUpNotificator> popUpNotificator;

    void OnClick();
    void OnStarted() override;
};

}  // namespace game
