#pragma once
#include <functional>
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "game/economy/prizes/best_prize.h"
#include "game/screens/rewards/reward_item.h"
#include "game/screens/rewards/reward_item_builder.h"
#include "game/screens/rewards/reward_screen_data_preparer.h"
#include "game/ui/window/window.h"

namespace game {

class UIBestPrizePreview;
class UIRewardChestVisual;

// Shows rewards page by page: each comes out of a chest of its own. The player collects a free page, which is
// mostly his already, watches an advert for another, or declines that one and all that follow.
class UIRewardScreenBase : public UIWindow {
public:
    bool previewContent = false;  // a page's cards are out of the chest before the player takes them
    UIRewardItemBuilder rewardItemBuilder;
    const Template* uiRewardTokens = nullptr;  // the card of the tokens that come in place of a hero
    RewardScreenDataPreparer dataPreparer;
    Ref<RectTransform> offerParent;  // the row of cards
    Ref<SceneObject> rootObject;     // all that is seen but the background

    Event<const RewardPtr&> EventRewardTaken;
    Event<> EventClosed;  // the screen begins to close

    // Called by the buttons.
    virtual void OnCollectClick();
    void OnRewardedClick() { OnCollectClick(); }
    void OnNoThanksClick();

    void Build() override;
    bool IsPopup() const override { return false; }
    bool IsRemembered() const override { return false; }  // coming back would make new rewards
    Parameters GetParameters() override;
    Routine HideAnimation() override;

    static int GetUiRewardItemOrder(RewardType type);
    using Cards = std::vector<Ref<UIRewardItemBase>>;
    // From the middle of the row, with `width` canvas units for each card.
    static float CalculateUiRewardItemLocalPositionX(const Cards& cards, int index, float width);

protected:
    virtual bool HasHeroPreview() const { return !previewContent; }
    virtual void GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) = 0;
    virtual void GenerateRewards();
    virtual void SetToDefault();
    virtual void CloseScreen() = 0;
    virtual void StopPageAppear();
    virtual void PreparePageWithReward(const Reward&) {}
    virtual int CalculateChestIndex(int pageIndex) const = 0;
    virtual Routine ProcessCurrentPage(int pageIndex, std::function<void()> onEnd);
    virtual Routine AppearPageRoutine(int pageIndex);
    virtual Routine ShowCurrentRewardItems();

    void NextPage();
    Routine AppearCurrentPageRoutine();  // ends early when the player does not wait for it
    Routine HideBestPrizePreview();
    Routine FlyOutCurrentRewardItems(bool shouldEndAppearInOffer);
    Routine TakeCurrentRewardItems(bool shouldAddStandby);
    // Hides the hero's card and the chest, and presents the hero himself. The caller shows the chest again.
    Routine PresentHero(UIRewardItemBase& card, Vec3 from);
    void StopCurrentPageProcessing() { processing_.Stop(); }
    void StopPage();  // stops all that the page does; nothing on it can be taken any more
    void StartPageProcessing(Routine routine) { processing_ = StartRoutine(std::move(routine)); }

    int ChestCount() const { return dataPreparer.CaseLength(); }
    int RewardCount() const { return static_cast<int>(rewards_.size()); }
    const RewardPtr& CurrentPageReward() const { return rewards_.at(static_cast<size_t>(pageIndex_)); }

    Cards UIRewardItems;  // of the current page, in the order in which they are shown
    Ref<UIRewardChestVisual> CurrentChestVisual;

private:
    void BuildPage(int pageIndex);
    void BuildCards(const Reward& reward);
    void DestroyCards();

    int pageIndex_ = 0;
    std::vector<RewardPtr> rewards_;
    BestPrizeParams bestPrizeParams_;
    Ref<UIBestPrizePreview> currentBestPrizePreview_;
    Cards pageCards_;          // all that were made for the page
    bool pageDecided_ = true;  // taken or declined
    RoutineHandle pageAppear_, processing_;
};

}  // namespace game
