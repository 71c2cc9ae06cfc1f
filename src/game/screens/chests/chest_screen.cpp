#include "game/screens/chests/chest_screen.h"

#include <algorithm>

#include "engine/canvas/button.h"
#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/format_text.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/chest_tap_attraction_view.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {

constexpr std::array kRewardTypeOrder{RewardType::Money, RewardType::Tokens, RewardType::Shards,
                                      RewardType::Hero, RewardType::Roulette};
constexpr float kHintDelay = 2;    // seconds without a tap until the hint appears
constexpr float kHopHeight = 400;  // canvas units, times the scale of openedChestParentAnchor
constexpr float kSkipTime = 0.3f;

// Types that the table does not list come first.
int OrderOf(RewardType type) {
    const auto found = std::ranges::find(kRewardTypeOrder, type);
    return found == kRewardTypeOrder.end() ? -1 : static_cast<int>(found - kRewardTypeOrder.begin());
}
// Heroes and spins are presented without waiting for a tap.
bool IsAutoTaken(RewardType type) { return type == RewardType::Hero || type == RewardType::Roulette; }
RewardType KindOf(const UIRewardScreenBase::Cards& group) { return group.front()->RewardItem().type; }

// Wide and flat for a `k` above 1, narrow and tall for one below.
Vec3 Squashed(Vec3 scale, float k) { return {scale.x * k, scale.y / k, scale.z * k}; }

}  // namespace

void UIChestCounterView::SetState(int currentChestIndex, int chestCount) {
    const TextValue values[] = {currentChestIndex + 1, chestCount};
    label->text = FormatText(labelFormat, values);
}
void UIChestCounterView::SetActive(bool active) { Object().SetActive(active); }

// --- opening and closing

void UIChestScreen::Init() {
    const SceneObject& parent = chestParent->Object();
    chestParentRest_ = {parent.LocalPosition(), parent.LocalRotation()};
    openButton->SetInteractable(false);
    openButton->Clicked.Add<&UIRewardScreenBase::OnCollectClick>(this);
    fullScreenButton->Clicked.Add<&UIChestScreen::OnFullScreenClicked>(this);
    skipButton->Clicked.Add<&UIChestScreen::OnSkipClicked>(this);
}

void UIChestScreen::Build() {
    if (IsOpened()) return;
    model_ = ChestViewController::instance ? ChestViewController::instance->Model : Model{};
    if (model_.Chest.ChestVisual) dataPreparer.SetChestOverride(*model_.Chest.ChestVisual);
    UIRewardScreenBase::Build();
    if (chestInfo_) engine::Destroy(chestInfo_->Object());
    chestInfo_ = makeChestInfo ? makeChestInfo(*chestInfoParent, model_) : nullptr;
    if (chestInfo_) chestInfo_->SetActive(false);
    tapAttractionView->SetActive(false);
    canSkip_ = false;
    tween::Kill(skipButtonRoot.Get());
    skipButtonRoot->SetActive(false);
    for (const BackgroundBinding& binding : backgroundBindings)
        binding.Root->SetActive(binding.EventType == model_.EventType);
}

void UIChestScreen::GetRewardsAndBestPrize(std::vector<RewardPtr>& rewards, BestPrizeParams& params) {
    rewards = model_.Rewards;
    params = model_.BestPrizeParams;
}

UIWindow::Parameters UIChestScreen::GetParameters() {
    Parameters parameters = UIRewardScreenBase::GetParameters();
    parameters.UILightEnabled = true;
    return parameters;
}

bool UIChestScreen::HasHeroPreview() const {
    return model_.BestPrizeParams.possibleHero != kNoHero || model_.BestPrizeParams.spinInstead;
}

Routine UIChestScreen::ShowAnimation() {
    Object().SetActive(true);
    if (RewardCount() == 0) {
        CloseScreen();
        co_return;
    }
    openButton->Object().SetActive(false);
    rootObject->SetActive(true);
    GenerateRewards();
    PlayUiSound(AudioPlace::ChestView_On_Start);
    chestCounterView->SetActive(RewardCount() > 1);
    co_await AppearCurrentPageRoutine();
}

Routine UIChestScreen::HideAnimation() {
    rewardSummaryView->Clear();
    return UIRewardScreenBase::HideAnimation();
}

void UIChestScreen::CloseScreen() { UISystem::HideWindowAndShowPreviousWindow<UIChestScreen>(); }

// --- a page

Routine UIChestScreen::AppearPageRoutine(int pageIndex) {
    chestCounterView->SetState(pageIndex, RewardCount());
    SceneObject& parent = chestParent->Object();
    tween::Kill(&parent);
    parent.SetLocalPosition(chestParentRest_.position);
    parent.SetLocalRotation(chestParentRest_.rotation);
    parent.SetLocalScale(1);
    co_await UIRewardScreenBase::AppearPageRoutine(pageIndex);
    if (chestInfo_) {
        chestInfo_->SetActive(true);
        co_await chestInfo_->ShowAnimated();
    }
    co_await ShowButton(openButton);
}

Routine UIChestScreen::ProcessCurrentPage(int, std::function<void()> onEnd) {
    SingletonHaptic::ForceHaptic(HapticType::LightImpact);
    if (chestInfo_) chestInfo_->SetActive(false);
    co_await HideButton(openButton);
    CurrentChestVisual->HideBackgroundGlow();
    co_await HopToAnchor();
    co_await CurrentChestVisual->OpenRoutine();
    currentPageUiRewardItems_ = UIRewardItems;
    ShowSkipButton();
    co_await ProcessManuallyTakenRewardItems(currentPageUiRewardItems_);
    HideSkipButton();
    co_await ProcessAutoTakenRewardItems(currentPageUiRewardItems_);
    co_await CurrentChestVisual->DisappearRoutine();
    co_await ShowSummaryView(CurrentPageReward()->items);
    onEnd();
}

Routine UIChestScreen::HopToAnchor() {
    SceneObject& parent = chestParent->Object();
    const SceneObject& anchor = openedChestParentAnchor->Object();
    const Vec3 scale = anchor.LocalScale(), place = anchor.Position();
    const Vec3 high = anchor.ToWorld(kUp * kHopHeight);
    tween::Kill(&parent);
    Sequence hop(&parent);
    hop.Append(tween::Move(parent, place, 0.3f).SetEase(Ease::InQuad));
    hop.Join(tween::Rotate(parent, ToEuler(anchor.Rotation()), 0.3f).SetEase(Ease::InQuad));
    hop.Join(tween::Scale(parent, scale, 0.3f).SetEase(Ease::InQuad));
    hop.AppendCallback([] { PlayUiSound(AudioPlace::ChestView_On_Chest_Land); });
    hop.Append(tween::Scale(parent, Squashed(scale, 1.3f), 0.1f));
    hop.Append(tween::Scale(parent, Squashed(scale, 1 / 1.1f), 0.15f).SetEase(Ease::InQuad));
    hop.Join(tween::Move(parent, high, 0.15f).SetEase(Ease::InQuad));
    hop.Append(tween::Scale(parent, scale, 0.2f));
    hop.Join(tween::Move(parent, place, 0.2f));
    co_await hop;
}

std::vector<UIRewardScreenBase::Cards> UIChestScreen::GroupByKind(const Cards& cards) {
    std::vector<Cards> groups;
    for (const Ref<UIRewardItemBase>& card : cards) {
        const auto same = std::ranges::find(groups, card->RewardItem().type, KindOf);
        if (same == groups.end()) {
            groups.push_back({card});
        } else {
            same->push_back(card);
        }
    }
    std::ranges::stable_sort(groups, {}, [](const Cards& group) { return OrderOf(KindOf(group)); });
    return groups;
}

Routine UIChestScreen::ShowGroup(Cards group) {
    CurrentChestVisual->PlayClickAnimation();
    PlayUiSound(AudioPlace::ChestView_On_Item_Show);
    isFullScreenButtonClicked_ = false;
    UIRewardItems = std::move(group);
    co_await ShowCurrentRewardItems();
}

Routine UIChestScreen::ShowCurrentRewardItems() {
    co_await HideBestPrizePreview();
    co_await FlyOutCurrentRewardItems(true);
}

void UIChestScreen::SetTapHint(bool active) {
    CurrentChestVisual->SetTapAttractionActive(active);
    tapAttractionView->SetActive(active);
}

Routine UIChestScreen::WaitForTap() {
    isFullScreenButtonClicked_ = false;
    for (float waited = 0; !isFullScreenButtonClicked_ && waited < kHintDelay; waited += Time::Delta())
        co_await NextTick();
    if (isFullScreenButtonClicked_) co_return;
    SetTapHint(true);
    co_await Until([this] { return isFullScreenButtonClicked_; });
    SetTapHint(false);
}

Routine UIChestScreen::ProcessManuallyTakenRewardItems(Cards cards) {
    for (const Cards& group : GroupByKind(cards)) {
        if (IsAutoTaken(KindOf(group))) continue;
        co_await ShowGroup(group);
        co_await WaitForTap();
        SingletonHaptic::ForceHaptic(HapticType::LightImpact);
        // The cards are hidden here, since the summary hands the rewards over.
        for (const Ref<UIRewardItemBase>& card : group) card->Object().SetActive(false);
    }
}

Routine UIChestScreen::ProcessAutoTakenRewardItems(Cards cards) {
    const std::vector<Cards> groups = GroupByKind(cards);
    const bool hasShards = std::ranges::find(groups, RewardType::Shards, KindOf) != groups.end();
    for (const Cards& group : groups) {
        const RewardType kind = KindOf(group);
        if (!IsAutoTaken(kind)) continue;
        co_await ShowGroup(group);
        if (kind == RewardType::Roulette || hasShards) {
            if (isFullScreenButtonClicked_) {
                CurrentChestVisual->DisappearAtOnce();
            } else {
                co_await CurrentChestVisual->DisappearRoutine();
            }
        }
        co_await TakeCurrentRewardItems(false);
    }
}

Routine UIChestScreen::ShowSummaryView(std::vector<game::RewardItem> items) {
    const auto closed = std::make_shared<bool>(false);
    UIRewardSummaryView& summary = *rewardSummaryView;
    const int listener = summary.Closed.Add(this, [closed](UIRewardSummaryView&) { *closed = true; });
    summary.Show(model_.EventType, model_.Chest.MultiplyGemsPrice, items);
    co_await Until([closed] { return *closed; });
    summary.Closed.Remove(listener);
    summary.Clear();
}

// --- skipping

void UIChestScreen::ShowSkipButton() {
    canSkip_ = true;
    GrowIn(*skipButtonRoot, 0, kSkipTime, Ease::OutBack);
}

void UIChestScreen::HideSkipButton() {
    canSkip_ = false;
    ShrinkAway(*skipButtonRoot, 0, kSkipTime, Ease::InBack);
}

void UIChestScreen::OnSkipClicked() {
    SkipClicked();
    if (!canSkip_) return;
    HideSkipButton();
    StopCurrentPageProcessing();
    StartPageProcessing(SkipRoutine());
}

Routine UIChestScreen::SkipRoutine() {
    for (const Ref<UIRewardItemBase>& card : UIRewardItems)
        if (!IsAutoTaken(card->RewardItem().type)) card->Object().SetActive(false);
    SetTapHint(false);
    co_await HideBestPrizePreview();  // the preview may have been disappearing when the player skipped
    co_await ProcessAutoTakenRewardItems(currentPageUiRewardItems_);
    co_await CurrentChestVisual->DisappearRoutine();
    co_await ShowSummaryView(CurrentPageReward()->items);
    NextPage();
}

}  // namespace game
