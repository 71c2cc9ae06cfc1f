#include "game/screens/chests/reward_summary_view.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/chests/reward_item_shaker.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/rewards/reward_screen_base.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kGlowIn = 0.8f, kGlowOut = 0.4f, kHeaderDelay = 0.2f;  // seconds
constexpr float kOfferTime = 0.5f, kClaimDelay = 1.5f, kClaimTime = 0.75f;
constexpr float kBetweenDoubled = 0.15f, kAfterDoubling = 0.4f, kBeforeClosing = 0.3f;
}  // namespace

void UIRewardSummaryView::OnCreated() {
    SetToDefault();
    claimButton->Clicked.Add<&UIRewardSummaryView::Claim>(this);
    claimMultiplyGemsButton->Clicked.Add<&UIRewardSummaryView::ClaimForGems>(this);
    claimMultiplyAdButton->rewardedClick.Add<&UIRewardSummaryView::ClaimAfterAdvert>(this);
}

void UIRewardSummaryView::SetToDefault() {
    for (UIButton* button : {claimButton.Get(), claimMultiplyGemsButton.Get(),
                             static_cast<UIButton*>(claimMultiplyAdButton.Get())}) {
        tween::Kill(&button->Object());
        button->SetInteractable(true);
        button->Object().SetActive(false);
    }
    for (SceneObject* part : {glowElement.Get(), &headerText->Object()}) {
        tween::Kill(part);
        part->SetActive(false);
        part->SetLocalScale(1);
    }
    eventProgressBar->Object().SetActive(false);
}

void UIRewardSummaryView::Clear() {
    StopAllRoutines();
    for (const Ref<UIRewardItemBase>& card : uiRewardItems_)
        if (card) Destroy(card->Object());
    uiRewardItems_.clear();
    isClaimed_ = true;
    SetToDefault();
}

// --- showing

Vec2 UIRewardSummaryView::CalculateItemPosition(int index, int count, int perRow, Vec2 interval) {
    const int row = index / perRow, column = index % perRow;
    const int rows = (count + perRow - 1) / perRow;
    const int inRow = std::min(count - perRow * row, perRow);
    const auto fromMiddle = [](int place, int places) {
        return static_cast<float>(place) - static_cast<float>(places - 1) / 2;
    };
    return interval * Vec2(fromMiddle(column, inRow), -fromMiddle(row, rows));
}

void UIRewardSummaryView::Show(EventType eventType, int multiplyGemsPrice,
                               const std::vector<game::RewardItem>& rewards) {
    if (!uiRewardItems_.empty()) throw Error("Not cleared");
    isClaimed_ = false;
    eventType_ = eventType;
    multiplyGemsPrice_ = multiplyGemsPrice;
    claimMultiplyGemsPriceLabel->text = std::to_string(multiplyGemsPrice);
    rewardItems_ = rewards;
    std::erase_if(rewardItems_, [](const game::RewardItem& item) {
        return item.type == RewardType::Roulette || item.type == RewardType::Hero;
    });
    std::ranges::stable_sort(rewardItems_, {}, [](const game::RewardItem& item) {
        return UIRewardScreenBase::GetUiRewardItemOrder(item.type);
    });
    for (const game::RewardItem& item : rewardItems_) {
        UIRewardItemBase& card = builder.Build(*itemsParent, item, true);
        card.Object().SetActive(false);
        uiRewardItems_.push_back(&card);
    }
    StartRoutine(ShowRoutine());
}

Routine UIRewardSummaryView::ShowRoutine() {
    GrowIn(*glowElement, 0.3f, kGlowIn, Ease::OutCirc);
    co_await Seconds(kHeaderDelay);
    headerText->Object().SetActive(true);
    const int count = static_cast<int>(uiRewardItems_.size());
    for (int i = 0; i < count; ++i) {
        const Vec2 place = CalculateItemPosition(i, count, itemsPerRow, itemsInterval);
        const Vec3 point = itemsParent->ToWorld(Vec3(place, 0));
        co_await uiRewardItems_[static_cast<size_t>(i)]->AppearAnimation(point, point);
    }
    if (count > 0) {
        PopIn(claimMultiplyAdButton->Object(), 0.3f, kOfferTime);
        if (multiplyGemsPrice_ > 0) PopIn(claimMultiplyGemsButton->Object(), 0.3f, kOfferTime);
        co_await Seconds(kClaimDelay);
    }
    if (!isClaimed_) GrowIn(claimButton->Object(), 0.3f, kClaimTime, Ease::OutCirc);
}

// --- claiming

void UIRewardSummaryView::HideButtons() {
    for (UIButton* button : {claimButton.Get(), claimMultiplyGemsButton.Get(),
                             static_cast<UIButton*>(claimMultiplyAdButton.Get())}) {
        button->SetInteractable(false);
        ShrinkAway(button->Object(), 0.3f, 0.3f, Ease::OutQuad);
    }
}

void UIRewardSummaryView::Claim() {
    if (std::exchange(isClaimed_, true)) return;
    HideButtons();
    PrepareBar(Reward::Make(false, "chest_claim", rewardItems_), 1);
    StartRoutine(TakeRoutine());
    ClaimStarted(1);
}

void UIRewardSummaryView::ClaimForGems() {
    if (isClaimed_) return;
    if (!CurrencyManager::instance->TrySpend(RewardType::Gems, multiplyGemsPrice_, "chest_claimx2"))
        return UISystem::BuildAndShow<UIGemsPopup>();
    ClaimTwice("chest_claimx2_gems");
}

void UIRewardSummaryView::ClaimTwice(const std::string& source) {
    if (std::exchange(isClaimed_, true)) return;
    HideButtons();
    const RewardPtr again = Reward::Make(false, source, rewardItems_);
    RewardManager::ApplyReward(again);
    PrepareBar(again, 2);
    for (game::RewardItem& item : rewardItems_) item.amount *= 2;
    StartRoutine(DoubleRoutine());
    ClaimStarted(2);
}

void UIRewardSummaryView::PrepareBar(const RewardPtr& reward, int copies) {
    const auto model =
        UIEventProgressBar::ModelFor(eventType_, std::vector<RewardPtr>(static_cast<size_t>(copies), reward));
    eventProgressBar->Object().SetActive(model.has_value());
    if (model) eventProgressBar->Init(*model);
}

Routine UIRewardSummaryView::DoubleRoutine() {
    for (size_t i = 0; i < uiRewardItems_.size(); ++i) {
        uiRewardItems_[i]->Build({rewardItems_[i]});
        if (auto* shaker = uiRewardItems_[i]->GetComponent<UIRewardItemShaker>()) shaker->Shake();
        co_await Seconds(kBetweenDoubled);
    }
    co_await Seconds(kAfterDoubling);
    co_await TakeRoutine();
}

Routine UIRewardSummaryView::Hand(Ref<UIRewardItemBase> card) {
    co_await card->GiveRewardAnimation();
    if (card) co_await card->DisappearAnimation();
}

Routine UIRewardSummaryView::TakeRoutine() {
    ShrinkAway(*glowElement, 0.3f, kGlowOut, Ease::OutCirc);
    ShrinkAway(headerText->Object(), 0.3f, kGlowOut, Ease::OutCirc);
    // All rewards at once, except shards: those go into the bar one after the other.
    const auto isShards = [](const Ref<UIRewardItemBase>& card) {
        return card->RewardItem().type == RewardType::Shards;
    };
    std::vector<RoutineHandle> handings;
    for (const Ref<UIRewardItemBase>& card : uiRewardItems_)
        if (!isShards(card)) handings.push_back(StartRoutine(Hand(card)));
    for (const RoutineHandle& handing : handings) co_await handing;
    for (const Ref<UIRewardItemBase>& card : std::vector(uiRewardItems_))
        if (isShards(card)) co_await Hand(card);
    co_await Seconds(kBeforeClosing);
    eventProgressBar->Object().SetActive(false);
    Closed(*this);
}

}  // namespace game
