#include "game/screens/rewards/reward_screen_base.h"

#include <algorithm>

#include "engine/canvas/canvas.h"
#include "engine/scene/world.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/hero_reward_items.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kCardWidth = 220;    // canvas units in the row
constexpr float kAboveChest = 130;   // canvas units that cards fly up; tokens in place of a hero stay there
constexpr float kFastChest = 0.37f;  // seconds to wait for the chest when animations are sped up
constexpr float kPageRest = 0.6f, kTakeDelay = 0.3f, kStandby = 0.3f;

bool IsHeroCard(const UIRewardItemBase& card) { return dynamic_cast<const UIHeroCardBase*>(&card); }
}  // namespace

// --- opening and closing

void UIRewardScreenBase::Build() {
    if (IsOpened()) return;  // rewards that are on the screen stay until it closes
    rewards_.clear();
    GetRewardsAndBestPrize(rewards_, bestPrizeParams_);
    pageIndex_ = 0;
    EventRewardTaken.Remove<&RewardManager::ApplyReward>();
    EventRewardTaken.Add<&RewardManager::ApplyReward>();
}

UIWindow::Parameters UIRewardScreenBase::GetParameters() {
    Parameters parameters = WithoutLevel();
    parameters.UILightEnabled = false;
    return parameters;
}

void UIRewardScreenBase::StopPage() {
    pageDecided_ = true;
    pageAppear_.Stop();
    processing_.Stop();
}

Routine UIRewardScreenBase::HideAnimation() {
    StopPage();
    EventClosed();
    rootObject->SetActive(false);
    co_return;
}

// --- pages

void UIRewardScreenBase::GenerateRewards() {
    dataPreparer.Prepare(rewards_, bestPrizeParams_);
    pageIndex_ = 0;
    BuildPage(0);
}

void UIRewardScreenBase::SetToDefault() { dataPreparer.Reset(); }

void UIRewardScreenBase::BuildPage(int pageIndex) {
    SetToDefault();
    const int chestIndex = CalculateChestIndex(pageIndex);
    currentBestPrizePreview_ =
        HasHeroPreview() ? dataPreparer.GetAndBuildBestPrizePreview(bestPrizeParams_, chestIndex) : nullptr;
    CurrentChestVisual = &dataPreparer.GetChestVisual(chestIndex);
    const Reward& reward = *rewards_.at(static_cast<size_t>(pageIndex));
    BuildCards(reward);
    PreparePageWithReward(reward);
    pageDecided_ = false;
}

void UIRewardScreenBase::DestroyCards() {
    for (const Ref<UIRewardItemBase>& card : pageCards_)
        if (card) engine::Destroy(card->Object());
    pageCards_.clear();
    UIRewardItems.clear();
}

void UIRewardScreenBase::BuildCards(const Reward& reward) {
    DestroyCards();
    bool hasTokens = false;
    for (const RewardItem& item : reward.items) {
        const bool isBonus = item.type == RewardType::Tokens && std::exchange(hasTokens, true);
        UIRewardItemBase& card =
            isBonus ? UIRewardItemBuilder::Build(*uiRewardTokens, offerParent->Object(), item, reward.isFree)
                    : rewardItemBuilder.Build(offerParent->Object(), item, reward.isFree);
        card.Object().SetLocalScale(0);
        card.Object().SetActive(false);
        UIRewardItems.push_back(&card);
    }
    std::ranges::stable_sort(UIRewardItems, {}, [](const Ref<UIRewardItemBase>& card) {
        return GetUiRewardItemOrder(card->RewardItem().type);
    });
    pageCards_ = UIRewardItems;
}

int UIRewardScreenBase::GetUiRewardItemOrder(RewardType type) {
    const auto& order = UISystem::CounterRewardTypesOrder;
    return static_cast<int>(std::ranges::find(order, type) - std::begin(order));
}

float UIRewardScreenBase::CalculateUiRewardItemLocalPositionX(const Cards& cards, int index, float width) {
    int count = 0, place = -1;
    bool hasTokens = false;
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
        const UIRewardItemBase& card = *cards[static_cast<size_t>(i)];
        const bool isBonus = card.RewardItem().type == RewardType::Tokens && std::exchange(hasTokens, true);
        if (IsHeroCard(card) || isBonus) continue;
        if (i == index) place = count;
        ++count;
    }
    if (place < 0) return 0;
    return (static_cast<float>(place) + 0.5f - static_cast<float>(count) / 2) * width;
}

void UIRewardScreenBase::NextPage() {
    if (++pageIndex_ >= RewardCount()) return CloseScreen();
    BuildPage(pageIndex_);
    pageAppear_ = StartRoutine(AppearPageRoutine(pageIndex_));
}

Routine UIRewardScreenBase::AppearCurrentPageRoutine() {
    pageAppear_ = StartRoutine(AppearPageRoutine(pageIndex_));
    co_await pageAppear_;
}

Routine UIRewardScreenBase::AppearPageRoutine(int) {
    const bool fast = AnimationSpeedParameters::NeedAnimationsSpeedUp();
    if (fast) {
        StartRoutine(CurrentChestVisual->AppearRoutine());
        co_await Seconds(kFastChest);
    } else {
        co_await CurrentChestVisual->AppearRoutine();
    }
    if (currentBestPrizePreview_) co_await currentBestPrizePreview_->AppearRoutine();
    if (previewContent) co_await ShowCurrentRewardItems();
    if (!fast) co_await Seconds(kPageRest);
}

void UIRewardScreenBase::StopPageAppear() { pageAppear_.Stop(); }

// --- what the player does

void UIRewardScreenBase::OnCollectClick() {
    if (std::exchange(pageDecided_, true)) return;
    StopPageAppear();
    const RewardPtr taken = CurrentPageReward();
    StartPageProcessing(ProcessCurrentPage(pageIndex_, [this] { NextPage(); }));
    EventRewardTaken(taken);
}

void UIRewardScreenBase::OnNoThanksClick() {
    if (std::exchange(pageDecided_, true)) return;
    StopPageAppear();
    CloseScreen();
}

Routine UIRewardScreenBase::ProcessCurrentPage(int, std::function<void()> onEnd) {
    if (!previewContent) {
        co_await ShowCurrentRewardItems();
        co_await Seconds(kTakeDelay);
    }
    co_await TakeCurrentRewardItems(true);
    onEnd();
}

// --- the cards

Routine UIRewardScreenBase::HideBestPrizePreview() {
    if (currentBestPrizePreview_) co_await currentBestPrizePreview_->DisappearRoutine();
}

Routine UIRewardScreenBase::ShowCurrentRewardItems() {
    co_await HideBestPrizePreview();
    co_await CurrentChestVisual->OpenRoutine();
    co_await FlyOutCurrentRewardItems(false);
    co_await CurrentChestVisual->DisappearRoutine();
}

Routine UIRewardScreenBase::FlyOutCurrentRewardItems(bool shouldEndAppearInOffer) {
    const Cards cards = UIRewardItems;
    const Vec3 chest = CurrentChestVisual->PlaceOnScreen();
    const Vec3 above = chest + kUp * (kAboveChest * offerParent->OwnCanvas()->ScaleFactor());
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
        UIRewardItemBase& card = *cards[static_cast<size_t>(i)];
        const float x = cards.size() == 1 ? 0 : CalculateUiRewardItemLocalPositionX(cards, i, kCardWidth);
        const Vec3 place = offerParent->Object().ToWorld({x, 0, 0});
        const Vec3 end = shouldEndAppearInOffer ? place : above;
        co_await card.AppearAnimation(chest, end);
        if (IsHeroCard(card)) {
            co_await PresentHero(card, end);
            co_await CurrentChestVisual->DelayedShow();
        } else if (!shouldEndAppearInOffer) {
            co_await card.FlyInOfferAnimation(place);
        }
    }
}

Routine UIRewardScreenBase::PresentHero(UIRewardItemBase& card, Vec3 from) {
    CurrentChestVisual->SetVisible(false);
    card.Object().SetActive(false);
    co_await RewardManager::ShowRewardItemRoutine(card.RewardItem(), from, CurrencyAnimations::None);
}

Routine UIRewardScreenBase::TakeCurrentRewardItems(bool shouldAddStandby) {
    for (const Ref<UIRewardItemBase>& card : Cards(UIRewardItems)) {
        co_await card->GiveRewardAnimation();
        co_await card->DisappearAnimation();
    }
    if (shouldAddStandby) co_await Seconds(kStandby);
}

}  // namespace game
