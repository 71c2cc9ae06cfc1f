#pragma once
#include "game/screens/chests/chest_info.h"

namespace engine {
class CanvasGroup;
}

namespace game {

// Tells the player what a chest can hold before he has it. Shown through EventChestInfoPopupController.
class UIEventChestInfoPopup final : public UIWindow {
public:
    using Model = ChestContents;

    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> infoParent;
    UIChestInfoPrefabBindings bindings;

    void Init() override {}
    void Build() override;
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
    void OnClickExit();

    UIChestInfo* Info() const { return info_.Instance(); }

private:
    UIChestInfoInstance info_;  // kept until the popup describes another kind of chest
};

// Opens the popup that tells what a chest can hold. To sell the chest there, the caller passes a price and
// listens to UIChestInfo::UnlockClicked.
class EventChestInfoPopupController final : public SingletonMono<EventChestInfoPopupController> {
public:
    game::EventType EventType = game::EventType::Tesla;
    int ChestIndex = 0;

    void ShowChestInfo(game::EventType eventType, int chestIndex, int gemsCost = 0);
    UIEventChestInfoPopup::Model GetModel() const;

private:
    int gemsCost_ = 0;  // 0: the chest is not for sale here
};

}  // namespace game
