#include "game/events/quests/quest_manager.h"

#include <algorithm>

#include "game/core/config/remote_config.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/reset_period.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/quests/quest_kinds.h"
#include "game/events/quests/stars_bar.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level_shop/shop_items_generator.h"
#include "game/menu/main_menu.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/screens/counters/currency_counter.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

QuestData& Saved(size_t slot) { return QuestsState::instance->CurrentQuests.at(slot); }
ResetPeriod Period() {
    return {QuestsState::instance->Date, RemoteConfigInitter::QuestSettings->ResetTimerMinutes};
}

}  // namespace

// --- coming and going with the level

void QuestManager::OnEnabled() {
    SingletonMono::OnEnabled();
    Quests::current = this;
    ShopItemsGeneratorBase::questWeapons = &QuestManager::GetQuestWeapon;
    UICurrencyCounter::notYetShown = &QuestManager::GetVisualizedReward;
    GameStateManager::EventStateReplaced.Add<&QuestManager::Restart>(this);
}

void QuestManager::OnStarted() { StartUp(); }

void QuestManager::OnDestroyed() { TearDown(); }

void QuestManager::Restart() {
    TearDown();
    CompletedQuestsToVisualize->clear();
    StartUp();
}

void QuestManager::StartUp() {
    if (IsQuestLogicLocked() || CurrentEvent() != EventType::None) return;
    isRunning_ = true;
    Quest::Updated.Add<&QuestManager::OnQuestUpdated>(this);
    UIQuestProgressBar::RewardAnimationEnded.Add<&QuestManager::OnRewardAnimationEnded>(this);
    UISystem::AddShowingListener<&QuestManager::OnMainMenuShowing, UIMainMenu>(this);
    UISystem::AddHidingListener<&QuestManager::OnQuestWindowHiding, UIQuests>(this);
    UISystem::AddHiddenListener<&QuestManager::OnQuestWindowHidden, UIQuests>(this);
    UIQuests::DebugReset.Add<&QuestManager::OnDebugReset>(this);
    LevelFlowController::EventGameplayStarted.Add<&QuestManager::OnGameplayStarted>(this);
    InitActiveQuests();
    if (Period().IsOver()) BeginNewPeriod();
    ticking_ = StartRoutine(TickRoutine());
}

void QuestManager::TearDown() {
    if (!std::exchange(isRunning_, false)) return;
    for (Quest* quest : activeQuests_) quest->Deinit();
    activeQuests_.clear();
    ticking_.Stop();
    Quest::Updated.Remove<&QuestManager::OnQuestUpdated>(this);
    UIQuestProgressBar::RewardAnimationEnded.Remove<&QuestManager::OnRewardAnimationEnded>(this);
    UISystem::RemoveShowingListener<&QuestManager::OnMainMenuShowing, UIMainMenu>(this);
    UISystem::RemoveHidingListener<&QuestManager::OnQuestWindowHiding, UIQuests>(this);
    UISystem::RemoveHiddenListener<&QuestManager::OnQuestWindowHidden, UIQuests>(this);
    UIQuests::DebugReset.Remove<&QuestManager::OnDebugReset>(this);
    LevelFlowController::EventGameplayStarted.Remove<&QuestManager::OnGameplayStarted>(this);
}

// --- which quests the player has

void QuestManager::InitActiveQuests() {
    activeQuests_ = config->LoadActiveMissions(QuestsState::instance->CurrentQuests);
    if (activeQuests_.empty()) activeQuests_ = CreateActiveQuests();
    InitFromSaved();
}

QuestConfig::Quests QuestManager::CreateActiveQuests() {
    const QuestConfig::Quests chosen = config->ChooseRandomUniqueQuests();
    NewQuestsAppeared = !chosen.empty();
    for (size_t slot = 0; slot < chosen.size(); ++slot) {
        Saved(slot).Type.SetValue(chosen[slot]->Kind());
        Saved(slot).Progress.SetValue(0);
        Saved(slot).StartLevelProgress.SetValue(0);
        Saved(slot).IsCompleted.SetValue(false);
    }
    return chosen;
}

void QuestManager::InitFromSaved() {
    for (size_t slot = 0; slot < activeQuests_.size(); ++slot)
        activeQuests_[slot]->Init(Saved(slot).Progress.Value());
}

Routine QuestManager::TickRoutine() {
    // The period's start is saved as a text, which is parsed again only while the window shows the time left.
    Moment end = TrustedClock::Now() + Period().TimeLeft();
    while (true) {
        co_await RealSeconds(0.2f);
        const bool isShown = UISystem::IsOpened<UIQuests>();
        if (isShown) end = TrustedClock::Now() + Period().TimeLeft();
        if (end < TrustedClock::Now()) {
            BeginNewPeriod();
            end = TrustedClock::Now() + Period().TimeLeft();
        }
        if (isShown) TimerTick(end - TrustedClock::Now());
    }
}

// The player has the rewards of completed quests already; the progress of the others is lost.
void QuestManager::BeginNewPeriod() {
    Period().Begin();
    for (Quest* quest : activeQuests_) quest->Deinit();
    activeQuests_ = CreateActiveQuests();
    InitFromSaved();
    if (UISystem::IsOpened<UIQuests>()) VisualizeTimerResetting(MakeData());
}

bool QuestManager::IsQuestLogicLocked() const {
    const int start = RemoteConfigInitter::QuestSettings->StartsAtContractIndex;
    return start == -1 || CoreLoopFlowState::instance->CurrentPackIndex.Value() < start;
}

int QuestManager::GetQuestIndex(const Quest& quest) {
    if (!instance) return -1;
    const QuestConfig::Quests& active = instance->activeQuests_;
    const auto found = std::ranges::find(active, &quest);
    return found == active.end() ? -1 : static_cast<int>(found - active.begin());
}

int QuestManager::GetCompletedIndex(const Quest& quest) {
    const int slot = GetQuestIndex(quest);
    return slot >= 0 && Saved(static_cast<size_t>(slot)).IsCompleted.Value() ? slot : -1;
}

// --- progress

void QuestManager::OnGameplayStarted() {
    for (size_t slot = 0; slot < activeQuests_.size(); ++slot)
        Saved(slot).StartLevelProgress.SetValue(Saved(slot).Progress.Value());
}

void QuestManager::OnQuestUpdated(Quest& quest) {
    const int index = GetQuestIndex(quest);
    if (index < 0) return;
    const auto slot = static_cast<size_t>(index);
    if (Saved(slot).IsCompleted.Value()) return;
    Saved(slot).Progress.SetValue(quest.GetCurrentProgress());
    if (quest.IsReached()) CompleteQuest(slot);
}

void QuestManager::CompleteQuest(size_t slot) {
    Quest& quest = *activeQuests_[slot];
    Saved(slot).IsCompleted.SetValue(true);
    RewardManager::ApplyFreeRewards({quest.Reward()});
    CompletedQuestsToVisualize->push_back({&quest, quest.Reward()});
    QuestCompleted(quest);
}

int QuestManager::GetVisualizedReward(RewardType type) {
    if (CurrentEvent() != EventType::None) return 0;  // there are no quests in live events
    int amount = 0;
    for (const CompletedQuest& quest : *CompletedQuestsToVisualize)
        for (const RewardItem& item : quest.reward->items)
            if (item.type == type) amount += item.amount;
    return amount;
}

std::vector<PlayerWeapon*> QuestManager::GetQuestWeapon() {
    std::vector<PlayerWeapon*> weapons;
    if (!instance) return weapons;
    for (size_t slot = 0; slot < instance->activeQuests_.size(); ++slot) {
        const auto* quest = dynamic_cast<KillEnemiesWithWeaponQuest*>(instance->activeQuests_[slot]);
        if (!quest || Saved(slot).IsCompleted.Value()) continue;
        PlayerWeapon* weapon = quest->GetWeapon();
        if (PlayerInventory::instance && PlayerInventory::instance->CurrentWeapon() == weapon) return {};
        weapons.push_back(weapon);
    }
    return weapons;
}

// --- the bar of stars

bool QuestManager::NeedToShowProgressBarHeroReward() const {
    const UIQuestProgressBar::Data data = StarsBar::GetData();
    return isRunning_ && data.NeedToShowReward && data.Reward->items.front().type == RewardType::Hero;
}

bool QuestManager::IsHeroToUnlock(HeroType hero) const {
    return hero == RemoteConfigInitter::QuestSettings->HeroType;
}
int QuestManager::GetCurrentBarProgress() const { return StarsBar::GetCurrentProgress(); }
int QuestManager::GetMaxBarProgress() const { return StarsBar::GetMaxProgress(); }

void QuestManager::OnRewardAnimationEnded(const RewardPtr& reward, Vec3 origin,
                                          const CurrencyFlight& animation) {
    RewardManager::ApplyFreeRewards({reward});  // has no effect when the bar has given it already
    // The reward flies up to the counters, across the row that shows the levels, so that row is hidden.
    if (LevelProgressNodeHandler::instance) LevelProgressNodeHandler::instance->DisableNode();
    StartRoutine(VisualizeRewardAnimation(reward, origin, animation));
}

Routine QuestManager::VisualizeRewardAnimation(RewardPtr reward, Vec3 origin, CurrencyFlight animation) {
    const RewardItem item = reward->items.front();
    isPresentingHero_ = item.type == RewardType::Hero;
    co_await NextTick();
    const bool withMenu = UISystem::IsOpened<UIMainMenu>();
    if (isPresentingHero_) {
        UISystem::Hide<UIQuests>();
        if (withMenu) UISystem::Hide<UIMainMenu>();
    }
    co_await RewardManager::ShowRewardItemRoutine(item, origin, animation);
    if (!std::exchange(isPresentingHero_, false)) co_return;

    if (withMenu) UISystem::Show<UIMainMenu>();
    OnboardingManager& onboarding = *OnboardingManager::instance;
    onboarding.Init();
    if (LevelFlowController::instance->LevelStarted() || !onboarding.NeedToShowOnboarding()) {
        UISystem::BuildAndShow<UIQuests>();
    } else {
        onboarding.ShowOnboarding();
    }
}

// --- for developers

void QuestManager::DebugCompleteQuests() {
    for (int slot = 0; slot < static_cast<int>(activeQuests_.size()); ++slot) DebugCompleteQuest(slot);
}

void QuestManager::DebugCompleteQuest(int slot) {
    const auto index = static_cast<size_t>(slot);
    if (index < activeQuests_.size() && !Saved(index).IsCompleted.Value()) CompleteQuest(index);
}

void QuestManager::DebugMakeAlmostComplete(float part) {
    for (size_t slot = 0; slot < activeQuests_.size(); ++slot)
        if (!Saved(slot).IsCompleted.Value())
            Saved(slot).Progress.SetValue(
                static_cast<int>(static_cast<float>(activeQuests_[slot]->GetMaxProgress()) * part));
}

void QuestManager::OnDebugReset() { Period().EndIn(std::chrono::seconds(5)); }

}  // namespace game
