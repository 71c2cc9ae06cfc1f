#pragma once
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/core/features/quests.h"
#include "game/events/quests/quest_config.h"
#include "game/events/quests/quests_window.h"

namespace game {

class PlayerWeapon;

// A completed quest and its reward.
struct CompletedQuest {
    Quest* quest;
    RewardPtr reward;
};

// The daily quests: an easy, a medium and a hard one, until their time is over and the next three come. The
// player gets a quest's reward in the moment in which he completes it, also in the middle of a level; the
// window shows it later.
class QuestManager final : public SingletonMono<QuestManager>, public Quests {
public:
    static inline Event<std::chrono::milliseconds> TimerTick;  // time until new quests come
    static inline Event<Quest&> QuestCompleted;
    // Raised when new quests come while the window is open.
    static inline Event<const UIQuests::Data&> VisualizeTimerResetting;

    // In the order of their completion.
    static inline RunValue<std::vector<CompletedQuest>> CompletedQuestsToVisualize;
    static inline RunValue<bool> NewQuestsAppeared;  // the player has not looked at them yet

    const QuestConfig* config = nullptr;

    // The window's contents. Completed quests that it returns count as shown from now on.
    UIQuests::Data GetQuestData();
    static int GetQuestIndex(const Quest& quest);      // its slot; -1 when the player does not have it now
    static int GetCompletedIndex(const Quest& quest);  // as above; also -1 while it isn't completed

    // --- for the rest of the game
    static int GetVisualizedReward(RewardType type);  // amount that was given, but not shown yet
    // The weapons that the player's quests ask for; none while he holds one of them.
    static std::vector<PlayerWeapon*> GetQuestWeapon();
    bool IsQuestLogicLocked() const override;
    bool NeedToVisualizeCompletedQuests() const override;
    void ShowCompletedQuests(std::function<void()> onSeen) override;
    void OpenQuests() override;
    bool NeedToShowProgressBarHeroReward() const override;
    bool IsHeroToUnlock(HeroType hero) const override;
    int GetCurrentBarProgress() const override;
    int GetMaxBarProgress() const override;

    void Restart();  // after the saved state was replaced

    // --- for developers
    void DebugCompleteQuests();
    void DebugCompleteQuest(int slot);
    void DebugMakeAlmostComplete(float part);  // takes effect with Restart() or in the next level

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void StartUp();
    void TearDown();
    void InitActiveQuests();
    QuestConfig::Quests CreateActiveQuests();
    void InitFromSaved();
    void BeginNewPeriod();
    Routine TickRoutine();
    void CompleteQuest(size_t slot);
    UIQuests::Data MakeData() const;
    static void RewindToLevelStart(UIQuests::Data& data);
    Routine VisualizeRewardAnimation(RewardPtr reward, Vec3 origin, CurrencyFlight animation);

    void OnQuestUpdated(Quest& quest);
    void OnDebugReset();
    void OnGameplayStarted();
    void OnMainMenuShowing();
    void OnQuestWindowHiding();
    void OnQuestWindowHidden();
    void OnRewardAnimationEnded(const RewardPtr& reward, Vec3 origin, const CurrencyFlight& animation);

    QuestConfig::Quests activeQuests_;  // by slot; empty unless isRunning_
    RoutineHandle ticking_;
    bool isRunning_ = false;
    bool isPresentingHero_ = false;  // the window is closed while a new hero is shown
    std::function<void()> onSeen_;
};

}  // namespace game
