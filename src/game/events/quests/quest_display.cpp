// How QuestManager shows the quests: what their window is filled with, and when it opens by itself.
#include <algorithm>

#include "game/base/timer_service.h"
#include "game/core/save/states_economy.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/quests/stars_bar.h"
#include "game/menu/main_menu.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
constexpr float kOpenDelay = 0.1f;  // seconds after the menu has begun to open
}

// Also true while a full bar of stars still owes its reward, as when the game was closed before the player
// saw what filled the bar.
bool QuestManager::NeedToVisualizeCompletedQuests() const {
    const OnboardingManager* onboarding = OnboardingManager::instance.Get();
    return isRunning_ && (!CompletedQuestsToVisualize->empty() || StarsBar::GetData().NeedToShowReward) &&
           onboarding && !onboarding->NeedToShowOnboarding() && !onboarding->CurrentOnboardingType();
}

UIQuests::Data QuestManager::GetQuestData() {
    UIQuests::Data data = MakeData();
    data.NeedToVisualizeCompletedQuests = NeedToVisualizeCompletedQuests();
    if (data.NeedToVisualizeCompletedQuests) {
        data.QuestsToVisualize = std::exchange(*CompletedQuestsToVisualize, {});
        RewindToLevelStart(data);
    }
    return data;
}

UIQuests::Data QuestManager::MakeData() const {
    UIQuests::Data data{.ProgressBarData = StarsBar::GetData()};
    for (size_t slot = 0; slot < activeQuests_.size(); ++slot) {
        const Quest& quest = *activeQuests_[slot];
        const bool isCompleted = QuestsState::instance->CurrentQuests[slot].IsCompleted.Value();
        data.ItemsData.push_back({&quest, quest.GetCurrentProgress(), quest.GetMaxProgress(),
                                  quest.Reward()->items, isCompleted, isCompleted});
    }
    return data;
}

// Sets the completed quests back to their progress before the level, so that the player sees how they fill.
void QuestManager::RewindToLevelStart(UIQuests::Data& data) {
    int& stars = data.ProgressBarData.CurrentProgress;
    for (const CompletedQuest& completed : data.QuestsToVisualize) {
        const int slot = GetCompletedIndex(*completed.quest);
        if (slot < 0) continue;  // a quest of an earlier set has no row
        const auto index = static_cast<size_t>(slot);
        UIQuestItem::Data& item = data.ItemsData[index];
        item.IsCompleted = false;
        item.NeedToVisualizeFillAnimation = true;
        item.CurrentProgress = QuestsState::instance->CurrentQuests[index].StartLevelProgress.Value();
        for (const RewardItem& won : completed.reward->items)
            if (won.type == RewardType::Stars) stars = std::max(stars - won.amount, 0);
    }
}

// --- when the window opens

void QuestManager::OpenQuests() {
    if (!UISystem::IsOpened<UIQuests>()) UISystem::BuildAndShow<UIQuests>();
}

void QuestManager::ShowCompletedQuests(std::function<void()> onSeen) {
    onSeen_ = std::move(onSeen);
    // The level's end waits for `onSeen`, so an error here must not keep that from being called.
    if (!Guarded([this] { OpenQuests(); }, [] { return "showing the completed quests"; }))
        OnQuestWindowHidden();
}

// The player sees completed quests at a level's exit. After levels that don't show them there (the last of a
// contract, a shop, a gem rush), the menu opens the window.
void QuestManager::OnMainMenuShowing() {
    // StartLevel has no listener until the level's intro is over. If an onboarding opens the menu before
    // that, the menu is shown again when the player may begin the level.
    if (UIMainMenu::StartLevel.Empty()) return;
    const LevelManager& levels = *LevelManager::instance;
    const GameModeType before = levels.GetPreviousLevelGameMode();
    if (NeedToVisualizeCompletedQuests() &&
        (levels.CurrentLevelIndex() == 0 || before == GameModeType::Shop || before == GameModeType::GemRush))
        SingletonTimer::AddTimer<&QuestManager::OpenQuests>(kOpenDelay, this);
}

void QuestManager::OnQuestWindowHiding() { NewQuestsAppeared = false; }

void QuestManager::OnQuestWindowHidden() {
    if (isPresentingHero_ || !onSeen_) return;
    std::exchange(onSeen_, nullptr)();
}

}  // namespace game
