#pragma once
#include <functional>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/game_mode_type.h"
#include "game/economy/prizes/best_prize.h"
#include "game/screens/counters/currency_receiver.h"

namespace game {
class RewardWidget;
class UIButton;
struct ChestSettings;
}  // namespace game

namespace game::tower {

// The sign over a floor of the tower: its game mode, its reward and the button that starts it. After a won
// floor it gives the player the reward, and only then shows how it flies to him.
class UICellOverhead final : public Component {
public:
    static constexpr game::EventType EventType = game::EventType::Tesla;
    // Raised when tags begin to fly to the battle pass, with the place in the world where they start.
    static inline Event<const RewardItem&, Vec3>& EventAnimateReward =
        UIBattlePassReceiver::EventAnimateReward;

    Color shadedTextColor = kWhite;  // while the floor is locked
    Color shadedCircleColor = kWhite, normalCircleColor = kWhite;
    Ref<SceneObject> canvas;  // the whole sign
    Ref<CanvasGroup> rewardsGroup;
    Ref<UIButton> playButton, noCardsButton;
    std::vector<Ref<SceneObject>> cardsEnabledGos;  // seen only where levels are played for cards
    Ref<RewardWidget> tagsWidget;
    Ref<Image> chestIcon;
    Ref<SceneObject> completeMark;
    Ref<Text> gameModeTitle;
    Ref<Image> gameModeIcon;
    std::vector<Ref<Image>> chestBed, circles;
    Ref<SceneObject> chestParent;              // flies to the hero
    const Template* chestReceiveFX = nullptr;  // effect where the chest arrives
    Ref<Text> textToShade;
    std::shared_ptr<Sprite> lockedTagsSprite, unlockedTagsSprite;
    std::vector<Ref<SceneObject>> toDisableLocked;
    Vec3 effectShift{0};

    void Build(GameModeType type);
    void Show(bool withButtons);
    void ShowWithAnimation();
    void Hide();
    void SetCompleted(bool needShowReward);
    void DisableUiCells();
    void AddListeners(std::function<void()> clickedPlay, std::function<void()> clickedNoCards);
    void SetInteractable(bool interactable);
    void SetLocked(bool isLocked) { isLocked_ = isLocked; }
    bool ShouldShowRewardCollection() const { return needShowReward_ && levelCompleteReward_; }
    // If the floor's reward is due, gives it during this call, then shows it, and calls `onEnd` when the
    // player is back from the chest's screen.
    void ShowRewardCollection(std::function<void()> onEnd);
    void RefreshRewardsUi(const RewardPtr& reward);
    void OnClickChest();

    // The index of the event's chest that a floor of this mode holds.
    static int GetChestIndex(GameModeType type) { return type == GameModeType::EventBoss ? 1 : 0; }

    void OnStarted() override;
    void OnFrame() override;

private:
    void ShowMode(bool shown);
    void RefreshTagsWidget(const Reward& levelCompleteReward);
    Routine RewardAnimation(RewardPtr chestReward, BestPrizeParams bestPrizeParams,
                            std::function<void()> onMainMenuOpened);
    Routine MoveChestRoutine(Vec3 target);
    Routine PlayChestReceiveFxRoutine(Vec3 place);
    Routine ShowChestRewardRoutine(RewardPtr chestReward, BestPrizeParams bestPrizeParams);
    Routine AnimateTagsRewardRoutine();
    const ChestSettings& Chest() const;

    GameModeType type_ = GameModeType::Default;
    RewardPtr levelCompleteReward_;  // null after ShowRewardCollection has shown it
    bool needShowReward_ = false;
    bool isLocked_ = false;
    bool isCompleted_ = false;
};

// The clouds before a floor that cannot be reached yet.
class UILockedLevelWidget final : public Component {
public:
    Ref<SceneObject> fog, bossFog;

    void SetIsBoss(bool isBoss) { isBoss_ = isBoss; }
    void SetFogEnabled(bool isEnabled);

private:
    bool isBoss_ = false;
};

}  // namespace game::tower
