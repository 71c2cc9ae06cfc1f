#pragma once
#include "engine/core/fields.h"
#include "engine/time/trusted_clock.h"
#include "game/base/singletons.h"
#include "game/core/save/keyed_records.h"

namespace game {

// The keys of an event's calendar; each begins with the event's own prefix.
namespace Keys::EventsCalendar {
std::string GetPrefix(EventType eventType);
std::string GetStartedEventCount(EventType eventType);
std::string GetTimerStartDate(EventType eventType);
std::string GetShowFinishOnboarding(EventType eventType);
std::string GetFinishOnboardingShown(EventType eventType);
std::string GetStartOnboardingShown(EventType eventType);
std::string GetEventRunning(EventType eventType);
}  // namespace Keys::EventsCalendar

// What an event remembers of its cycles.
class IEventState {
public:
    virtual ~IEventState() = default;
    virtual int StartedEventCount() const = 0;
    virtual void SetStartedEventCount(int count) = 0;
    virtual bool IsEventRunning() const = 0;
    virtual void SetIsEventRunning(bool running) = 0;
    // A date of LocalTimer; empty before the first cycle.
    virtual std::string TimerStartDateString() const = 0;
    virtual void SetTimerStartDateString(const std::string& date) = 0;
    virtual bool IsFinishOnboardingShown() const = 0;
    virtual void SetIsFinishOnboardingShown(bool shown) = 0;
    virtual bool ShouldShowFinishOnboarding() const = 0;
    virtual void SetShouldShowFinishOnboarding(bool show) = 0;
    virtual bool IsStartOnboardingShown() const = 0;
    virtual void SetIsStartOnboardingShown(bool shown) = 0;
};

// What an event remembers of its play cards.
class IEventFlowState {
public:
    virtual ~IEventFlowState() = default;
    // The date since which play cards have been adding up; false while none is saved.
    virtual bool TryGetCardsTimerStartDateTime(Moment& start) const = 0;
    virtual void SetCardsTimerStartDateTime(Moment start) = 0;
};

// The tower event's calendar.
struct TeslaEventState : Singleton<TeslaEventState>, IEventState {
    // The event runs when this is not 0.
    PrefsWrapperInt CurrentEventTypeIndex{"e_current_event_type_index", 0};
    PrefsWrapperInt CurrentEventIndex{Keys::EventsCalendar::GetStartedEventCount(EventType::Tesla), 0};
    PrefsWrapperString TimerStartDate{Keys::EventsCalendar::GetTimerStartDate(EventType::Tesla), ""};
    PrefsWrapperBool ShowFinishOnboarding{Keys::EventsCalendar::GetShowFinishOnboarding(EventType::Tesla),
                                          false};
    PrefsWrapperBool FinishOnboardingShown{Keys::EventsCalendar::GetFinishOnboardingShown(EventType::Tesla),
                                           false};
    PrefsWrapperBool StartOnboardingShown{Keys::EventsCalendar::GetStartOnboardingShown(EventType::Tesla),
                                          false};

    int StartedEventCount() const override { return CurrentEventIndex.Value(); }
    void SetStartedEventCount(int count) override { CurrentEventIndex.SetValue(count); }
    bool IsEventRunning() const override { return CurrentEventTypeIndex.Value() != 0; }
    void SetIsEventRunning(bool running) override { CurrentEventTypeIndex.SetValue(running); }
    std::string TimerStartDateString() const override { return TimerStartDate.Value(); }
    void SetTimerStartDateString(const std::string& date) override { TimerStartDate.SetValue(date); }
    bool IsFinishOnboardingShown() const override { return FinishOnboardingShown.Value(); }
    void SetIsFinishOnboardingShown(bool shown) override { FinishOnboardingShown.SetValue(shown); }
    bool ShouldShowFinishOnboarding() const override { return ShowFinishOnboarding.Value(); }
    void SetShouldShowFinishOnboarding(bool show) override { ShowFinishOnboarding.SetValue(show); }
    bool IsStartOnboardingShown() const override { return StartOnboardingShown.Value(); }
    void SetIsStartOnboardingShown(bool shown) override { StartOnboardingShown.SetValue(shown); }

    FIELDS(CurrentEventTypeIndex, CurrentEventIndex, TimerStartDate, ShowFinishOnboarding,
           FinishOnboardingShown, StartOnboardingShown)
};

// The ice-base event's calendar.
struct IceBaseEventState : Singleton<IceBaseEventState>, IEventState {
    int StartedEventCount() const override { return startedEventCount_.Value(); }
    void SetStartedEventCount(int count) override { startedEventCount_.SetValue(count); }
    bool IsEventRunning() const override { return isEventRunning_.Value(); }
    void SetIsEventRunning(bool running) override { isEventRunning_.SetValue(running); }
    std::string TimerStartDateString() const override { return timerStartDate_.Value(); }
    void SetTimerStartDateString(const std::string& date) override { timerStartDate_.SetValue(date); }
    bool IsFinishOnboardingShown() const override { return finishOnboardingShown_.Value(); }
    void SetIsFinishOnboardingShown(bool shown) override { finishOnboardingShown_.SetValue(shown); }
    bool ShouldShowFinishOnboarding() const override { return showFinishOnboarding_.Value(); }
    void SetShouldShowFinishOnboarding(bool show) override { showFinishOnboarding_.SetValue(show); }
    bool IsStartOnboardingShown() const override { return startOnboardingShown_.Value(); }
    void SetIsStartOnboardingShown(bool shown) override { startOnboardingShown_.SetValue(shown); }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("IsEventRunning", isEventRunning_);
        field("StartedEventCount", startedEventCount_);
        field("TimerStartDateString", timerStartDate_);
        field("ShouldShowFinishOnboarding", showFinishOnboarding_);
        field("IsFinishOnboardingShown", finishOnboardingShown_);
        field("IsStartOnboardingShown", startOnboardingShown_);
    }

private:
    PrefsWrapperBool isEventRunning_{Keys::EventsCalendar::GetEventRunning(EventType::IceBase), false};
    PrefsWrapperInt startedEventCount_{Keys::EventsCalendar::GetStartedEventCount(EventType::IceBase), 0};
    PrefsWrapperString timerStartDate_{Keys::EventsCalendar::GetTimerStartDate(EventType::IceBase), ""};
    PrefsWrapperBool showFinishOnboarding_{Keys::EventsCalendar::GetShowFinishOnboarding(EventType::IceBase),
                                           false};
    PrefsWrapperBool finishOnboardingShown_{
        Keys::EventsCalendar::GetFinishOnboardingShown(EventType::IceBase), false};
    PrefsWrapperBool startOnboardingShown_{Keys::EventsCalendar::GetStartOnboardingShown(EventType::IceBase),
                                           false};
};

// The player's way through the towers.
struct TeslaFlowState : Singleton<TeslaFlowState>, IEventFlowState {
    // Equals the tower's level count once the tower is won.
    PrefsWrapperInt CurrentLevelIndex{"e_current_level_index", 0};
    PrefsWrapperInt CurrentPackIndex{"e_current_pack_index", 0};  // the tower
    PrefsWrapperInt PlayerDeathCount{"e_player_death_count", 0};
    // The highest level that the hub shows as open.
    PrefsWrapperInt CurrentUnlockedLevelIndex{"e_current_unlocked_level_index", 0};
    // The highest level reached in this tower. Reaching a level for the first time earns the reward of the
    // one below.
    PrefsWrapperInt CurrentRewardLevelIndex{"e_current_reward_level_index", 0};
    PrefsWrapperBool TowerIntroShown{"e_tower_intro_shown", false};
    // The hub shows the reward on the next visit.
    PrefsWrapperBool NeedGiveReward{"e_need_give_reward", false};
    PrefsWrapperBool CompletePopupShown{"e_complete_popup_shown", false};
    PrefsWrapperBool FirstLaunch{"e_first_launch", true};  // true until the hub is entered in this cycle
    PrefsWrapperString CardTime{"e_card_timer", ""};

    void ResetState();  // all but the card timer
    bool TryGetCardsTimerStartDateTime(Moment& start) const override;
    void SetCardsTimerStartDateTime(Moment start) override;

    FIELDS(CurrentLevelIndex, CurrentPackIndex, PlayerDeathCount, CurrentUnlockedLevelIndex,
           CurrentRewardLevelIndex, TowerIntroShown, NeedGiveReward, CompletePopupShown, FirstLaunch,
           CardTime)
};

// The player's way through the ice base's chain of levels.
struct IceBaseFlowState : Singleton<IceBaseFlowState>, IEventFlowState {
    PrefsWrapperInt PassedLevelCount{"icebase_passed_level_count", 0};
    // How often a level was begun since one was last passed.
    PrefsWrapperInt SameLevelStartCount{"icebase_same_level_start_count", 0};
    PrefsWrapperInt LevelAutocompleteCount{"icebase_level_autocomplete_count", 0};
    PrefsWrapperInt ClaimedRewardCount{"icebase_claimed_reward_count", 0};

    // What the ice-base screen has shown already; not saved.
    int PresentedPassedLevelCount = 0;
    int PresentedSameLevelStartCount = 0;

    void ResetState();
    void PostPrefsOverride();  // marks all saved progress as shown
    bool TryGetCardsTimerStartDateTime(Moment& start) const override;
    void SetCardsTimerStartDateTime(Moment start) override;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("PassedLevelCount", PassedLevelCount);
        field("SameLevelStartCount", SameLevelStartCount);
        field("LevelAutocompleteCount", LevelAutocompleteCount);
        field("ClaimedRewardCount", ClaimedRewardCount);
        field("CardTimerStartDateTime", cardTimer_);
    }

private:
    PrefsWrapperString cardTimer_{"icebase_card_timer_start_datetime", ""};
};

// The rewards of the tower event's pass, by level.
struct BattlePassState : Singleton<BattlePassState> {
    static constexpr int LevelsCount = 30;

    // The pass unlocked its hero.
    PrefsWrapperBool HeroUnlockedInThisEvent{"e_event_hero_unlocked_here", false};
    std::array<PrefsWrapperBool, LevelsCount> FreeCollected =
        Numbered<PrefsWrapperBool, LevelsCount>("e_battlepass_free_reward_collected_", false);
    std::array<PrefsWrapperBool, LevelsCount> PremiumCollected =
        Numbered<PrefsWrapperBool, LevelsCount>("e_battlepass_paid_reward_collected_", false);
    // The pass level at which the player last claimed the last cell; each further level opens it again.
    PrefsWrapperInt LastCellCollected{"e_battlepass_last_cell_collected", 30};
    PrefsWrapperInt LevelShown{"e_battlepass_level_shown", -1};  // -1: none shown yet in this cycle

    void ResetState();                 // resets all for the next cycle
    static inline Event<> EventReset;  // CurrencyManager answers by taking the player's tags

    FIELDS(HeroUnlockedInThisEvent, FreeCollected, PremiumCollected, LastCellCollected, LevelShown)
};

}  // namespace game
