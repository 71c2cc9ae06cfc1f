#pragma once
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/menu/button_states.h"
#include "game/menu/main_menu_button.h"

namespace game {

class UILock;
class UIPopUpNotificator;
enum class RewardType;

// To the heroes; tells when one can be upgraded.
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

// To the missions, once the player has come far enough.
class UIMissionsButton final : public UIMainMenuButton {
public:
    static inline Event<> EventClicked;  // the missions are open and wanted

    Ref<UILock> uiLock;
    Ref<UIPopUpNotificator> popUpNotificator;

    void OnClick();
    bool LeadsSomewhere() const override;
    RectTransform& ButtonRectTransform() const { return *button->Object().Rectangle(); }

    // --- how the player is shown that they are open now
    void Disable();           // it is locked once more
    Routine EnableRoutine();  // the lock breaks
    Routine ShowClick();

    void OnStarted() override;
    void OnEnabled() override;

private:
    void Refresh();
    void ShowLockMessage();

    Ref<UIButtonStates> states_;
    bool isDisabled_ = false;
};

// Announces what is still to come.
class UIPvpButton final : public UIMainMenuButton {
public:
    Ref<UIPopUpNotificator> popUpNotificator;

    void OnClick();
    void OnStarted() override;
};

}  // namespace game
