#pragma once
#include <array>
#include <optional>

#include "game/base/singletons.h"
#include "game/events/missions/mission_card.h"
#include "game/events/missions/mission_loader.h"
#include "game/ui/window/window.h"

namespace game {

class UIMissionPopup;
class UIPopUpNotificator;

// Shows how long the missions stay.
class UIMissionMenuTimer final : public Component {
public:
    Ref<Text> timerText;

    void Appear();
    void AppearAnimation();
    void Hide();

private:
    Routine Tick();
};

// The window of the missions on offer. The player removes their covers, looks at a mission, and may play it.
class UIMissionsMenu final : public UIWindow {
public:
    static inline Event<const MissionData&> EventMissionChosen, EventMissionDiscovered;

    struct UIMissionWithDifficulty {
        MissionDifficulty Difficulty;
        const Template* MissionPrefab;  // has a UIMission
    };
    struct UIMissionPopupWithDifficulty {
        MissionDifficulty Difficulty;
        Ref<UIMissionPopup> Popup;
    };
    std::vector<UIMissionWithDifficulty> missionPrefabsByDifficulty;
    std::vector<UIMissionPopupWithDifficulty> missionPopupsByDifficulty;
    Ref<UIMissionMenuTimer> timer;
    std::vector<Ref<RectTransform>> missionsTransforms;  // where the card of each slot stands
    Ref<SceneObject> titleTransform;
    Ref<UIButton> backButton;
    Ref<SceneObject> noMissionsText;
    Ref<UIPopUpNotificator> popUpNotificator;

    void ResetMissionState() { isNewMissions_ = true; }  // the cards appear one by one at the next opening
    void OnBackButtonClick();

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
    void OnEnabled() override;

private:
    void RefreshMissions();
    void AppearMissions();
    Routine AppearMissionsRoutine();
    Routine HideAndRefresh();
    Routine HideMission(size_t slot);
    void SetMissionsInteractable(bool interactable);
    UIMissionPopup& GetPopup(MissionDifficulty difficulty) const;

    void OnMissionClicked(UIMission& mission);
    void AddTokensForCoverClick(UIMission& mission);
    void OnMissionChosen();
    void OnScreenCovered();
    void OnReturnToMissions();
    void OnMissionsResetingUpdated();

    std::array<Ref<UIMission>, MissionLoader::kSlots> currentMissions_;  // null in an empty slot
    std::optional<MissionData> currentMissionData_;                      // of the open popup
    bool isNewMissions_ = false;
    bool isStarting_ = false;  // a mission was chosen, and the screen is being covered
};

// Opens the missions' window, and tells MissionsManager what the player chooses there.
class MissionsMenuController final : public SingletonMono<MissionsMenuController> {
public:
    static void OpenMissionsMenu();
    static void OpenMissionsMenuStraight() { OpenMissionsMenu(); }
    static void OpenMissionsMenuWithAnimations();
    // Shows the player after a mission how its card leaves, then calls `onSeen`. The menu stays open until
    // the level is unloaded, which would otherwise show for a moment.
    static void ShowCompletedMission(std::function<void()> onSeen);

    void OnEnabled() override;
};

}  // namespace game
