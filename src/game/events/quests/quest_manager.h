#pragma once
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/core/features/quests.h"
#include "game/events/quests/quest_config.h"
#include "game/events/quests/quests_window.h"

namespace game {

class PlayerWeapon;

// A quest with what it brought.
struct CompletedQuest {
    Quest* quest;
    RewardPtr reward;
};

// The daily quests: an easy, a medium and a hard one, until their time is over and the next three come. What
// a quest brings is the player's in the moment in which it is completed, also in the middle of a level; the
// window shows it later.
class QuestManager final : public SingletonMono<QuestManager>, public Quests {
public:
    static inline Event<std::chrono::milliseconds> TimerTick;  // until new ones come
    static inline Event<Quest&> QuestCompleted;
    static inline Event<const UIQuests::Data&> VisualizeTimerResetting;  // new ones, while the window is open

    // In the order of their completion.
    static inline RunValue<std::vector<CompletedQuest>> CompletedQuestsToVisualize;
    static inline RunValue<bool> NewQuestsAppeared;  // and the player has not looked at them

    const QuestConfig* config = nullptr;

    // --- for the window
    // Takes the completed quests along: from now on they count as shown.
    UIQuests::Data GetQuestData();
    static int GetQuestIndex(const Quest& quest);      // its slot; -1 when the player does not have it now
    static int GetCompletedIndex(const Quest& quest);  // the same, as long as it is the one that he completed

    // --- for others
    static int GetVisualizedReward(RewardType type);  // how much of it is still to be shown
    // Those that are wanted for a quest; none while the player holds one of them.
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

    // --- for whoever builds the game
    void DebugCompleteQuests();
    void DebugCompleteQuest(int slot);
    void DebugMakeAlmostComplete(float part);  // shows with the next start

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

    QuestConfig::Quests activeQuests_;  // by slot; none while the quests rest
    RoutineHandle ticking_;
    bool isRunning_ = false;
    bool isPresentingHero_ = false;  // the window closes for him, and comes back
    std::function<void()> onSeen_;
};

}  // namespace game
