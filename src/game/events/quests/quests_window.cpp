#include "game/events/quests/quests_window.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/routines.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kOpenTime = 0.2f, kLookTime = 0.5f, kCloseTime = 0.3f;  // seconds
constexpr float kRowTime = 0.3f, kNextRow = 0.2f;

RoutineHandle Present(Routine presentation) {
    return CoroutineHost::instance->StartRoutine(std::move(presentation));
}
}  // namespace

void UIQuests::Init() {
    UIPopup::Init();
    QuestManager::VisualizeTimerResetting.Add<&UIQuests::OnVisualizeTimerResetting>(this);
}

void UIQuests::SetupResetDebugTrigger() {
    debugResetTrigger->Object().SetActive(true);
    debugResetTrigger->Clicked.Add(this, [] { DebugReset(); });
}

void UIQuests::Build() {
    ShowLeftRewardsAtOnce();
    data_ = QuestManager::instance->GetQuestData();
    for (const CompletedQuest& quest : data_.QuestsToVisualize)
        for (const RewardItem& item : quest.reward->items) leftRewards_.push_back(item);
    UpdateVisual(data_);
}

void UIQuests::UpdateVisual(const Data& data) {
    progressBar->SetData(data.ProgressBarData);
    for (size_t row = 0; row < items.size(); ++row)
        items[row]->SetData(row < data.ItemsData.size() ? &data.ItemsData[row] : nullptr);
}

UIWindow::Parameters UIQuests::GetParameters() {
    Parameters parameters = UIPopup::GetParameters();
    parameters.JoystickEnabled = false;
    return parameters;
}

void UIQuests::Close() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    UIPopup::Close();
}

// --- coming and going

Routine UIQuests::ShowAnimation() {
    Object().SetActive(true);
    Darken(kOpenTime);
    const bool areNew = QuestManager::NewQuestsAppeared;
    for (const Ref<UIQuestItem>& item : items) {
        tween::Kill(&item->Object());
        item->Object().SetLocalScale(areNew ? 0 : 1);
    }
    tween::Kill(canvasGroup.Get());  // the window may still be fading out
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, kOpenTime);
    GrowIn(*panel, 0.4f, kOpenTime, Ease::OutQuad);
    co_await Seconds(kOpenTime + kLookTime);
    if (areNew) co_await ScaleItems(1);
    if (data_.NeedToVisualizeCompletedQuests) co_await VisualizeCompletedQuests();
    if (data_.ProgressBarData.NeedToShowReward) co_await progressBar->RewardAnimation();
}

Routine UIQuests::HideAnimation() {
    ShowLeftRewardsAtOnce();
    progressBar->Pay();  // gives the bar's reward to a player who doesn't wait for it, too
    progressBar->EndRewardAnimation();
    tween::Kill(canvasGroup.Get());
    co_await tween::Fade(*canvasGroup, 0, kCloseTime);
}

Routine UIQuests::ScaleItems(float scale) {
    for (const Ref<UIQuestItem>& item : items) {
        tween::Scale(item->Object(), scale, kRowTime);
        co_await Seconds(kNextRow);
    }
    co_await Seconds(kRowTime - kNextRow);
}

// --- completed quests

Routine UIQuests::VisualizeCompletedQuests() {
    co_await Seconds(0.2f);
    for (const CompletedQuest& quest : data_.QuestsToVisualize) {
        const int row = QuestManager::GetCompletedIndex(*quest.quest);
        // A quest of an earlier set has no row any more.
        if (row >= 0) co_await ShowCompletedQuest(quest, *items.at(static_cast<size_t>(row)));
    }
    ShowLeftRewardsAtOnce();
}

Routine UIQuests::ShowCompletedQuest(CompletedQuest quest, UIQuestItem& row) {
    if (row.GetData().NeedToVisualizeFillAnimation) co_await row.FillAnimation();
    co_await Seconds(0.3f);
    for (size_t i = 0; i < quest.reward->items.size(); ++i) {
        const auto left = std::ranges::find(leftRewards_, quest.reward->items[i]);
        if (left != leftRewards_.end()) leftRewards_.erase(left);
        RewardWidget& widget = row.GetRewardWidget(i);
        co_await Present(widget.FlyAway(CurrencyAnimations::Circle));
        widget.Fade();
    }
    UIQuestItem::Data done = row.GetData();
    done.IsCompleted = true;
    row.StartRoutine(row.CompleteAnimation(done));
    co_await Seconds(0.9f);
}

// Updates the counters for rewards that did not fly to them, as when the player closes the window early.
void UIQuests::ShowLeftRewardsAtOnce() {
    for (const RewardItem& item : std::exchange(leftRewards_, {}))
        Present(RewardManager::ShowRewardItemRoutine(item, kZero, nullptr));
}

// --- a new set of quests while the window is open

void UIQuests::OnVisualizeTimerResetting(const Data& data) {
    if (IsOpened()) StartRoutine(VisualizeResetting(data));
}

Routine UIQuests::VisualizeResetting(Data data) {
    co_await Until([this] { return !IsAnimating(); });
    co_await ScaleItems(0);
    UpdateVisual(data);
    co_await ScaleItems(1);
}

}  // namespace game
