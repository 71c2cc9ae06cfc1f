#pragma once
#include "engine/canvas/text.h"
#include "game/screens/chests/chest_model.h"
#include "game/screens/rewards/reward_screen_base.h"

namespace game {

class UIButton;
class UIChestTapAttractionView;
class UIRewardSummaryView;

// "2/3": which of several chests is being opened.
class UIChestCounterView final : public Component {
public:
    Ref<Text> label;
    std::string labelFormat = "{0}/{1}";

    void SetState(int currentChestIndex, int chestCount);
    void SetActive(bool active);
};

// Tells what a chest can hold, before it is opened.
class IChestInfo : public Component {
public:
    virtual void SetActive(bool active) = 0;
    virtual Routine ShowAnimated() = 0;
};

// Opens chests, one page each. With each tap the player sees the next kind of thing that is inside. He can
// skip them all but heroes and spins, which come last. A summary of the rest ends the page.
class UIChestScreen : public UIRewardScreenBase {
public:
    using Model = ChestScreenModel;
    struct BackgroundBinding {
        game::EventType EventType;
        Ref<SceneObject> Root;
    };

    static inline Event<> SkipClicked;
    // Makes the widget beside the unopened chest, as a child of `parent`; null when there is nothing to tell.
    static inline std::function<IChestInfo*(Component& parent, const Model&)> makeChestInfo;

    Ref<UIButton> openButton, skipButton;
    Ref<Button> fullScreenButton;
    Ref<SceneObject> skipButtonRoot;
    Ref<RectTransform> chestInfoParent;
    Ref<UIChestTapAttractionView> tapAttractionView;
    Ref<UIRewardSummaryView> rewardSummaryView;
    Ref<RectTransform> chestParent;              // shows the chest, and hops with it
    Ref<RectTransform> openedChestParentAnchor;  // where an open chest sits
    Ref<UIChestCounterView> chestCounterView;
    std::vector<BackgroundBinding> backgroundBindings;

    void Init() override;
    void Build() override;
    Parameters GetParameters() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

protected:
    bool HasHeroPreview() const override;
    void GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) override;
    void CloseScreen() override;
    int CalculateChestIndex(int) const override { return 0; }
    Routine ProcessCurrentPage(int pageIndex, std::function<void()> onEnd) override;
    Routine AppearPageRoutine(int pageIndex) override;
    Routine ShowCurrentRewardItems() override;

private:
    static std::vector<Cards> GroupByKind(const Cards& cards);
    Routine HopToAnchor();
    void ShowSkipButton();
    void HideSkipButton();
    Routine ShowGroup(Cards group);
    Routine WaitForTap();
    void SetTapHint(bool active);
    Routine ProcessManuallyTakenRewardItems(Cards cards);
    Routine ProcessAutoTakenRewardItems(Cards cards);
    Routine ShowSummaryView(std::vector<game::RewardItem> items);
    void OnSkipClicked();
    Routine SkipRoutine();
    void OnFullScreenClicked() { isFullScreenButtonClicked_ = true; }

    Model model_;
    Ref<IChestInfo> chestInfo_;
    Pose chestParentRest_;  // local pose at rest
    Cards currentPageUiRewardItems_;
    bool isFullScreenButtonClicked_ = false;
    bool canSkip_ = false;
};

}  // namespace game
