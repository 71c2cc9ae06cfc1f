#include "game/core/save/states_events.h"
#include "game/core/time/local_timer.h"

namespace game {

namespace Keys::EventsCalendar {
std::string GetPrefix(EventType eventType) {
    for (const KnownEvent& event : kKnownEvents)
        if (event.type == eventType) return event.keys;
    throw OutOfRangeError("eventType");
}
std::string GetStartedEventCount(EventType eventType) {
    return GetPrefix(eventType) + "_current_event_index";
}
std::string GetTimerStartDate(EventType eventType) {
    return GetPrefix(eventType) + "_calendar_timer_start_date";
}
std::string GetShowFinishOnboarding(EventType eventType) {
    return GetPrefix(eventType) + "_show_finish_onboarding";
}
std::string GetFinishOnboardingShown(EventType eventType) {
    return GetPrefix(eventType) + "_finish_onboarding_shown";
}
std::string GetStartOnboardingShown(EventType eventType) {
    return GetPrefix(eventType) + "_start_onboarding_shown";
}
std::string GetEventRunning(EventType eventType) { return GetPrefix(eventType) + "_running"; }
}  // namespace Keys::EventsCalendar

void TeslaFlowState::ResetState() {
    CurrentLevelIndex.SetToDefault();
    CurrentPackIndex.SetToDefault();
    PlayerDeathCount.SetToDefault();
    CurrentRewardLevelIndex.SetToDefault();
    NeedGiveReward.SetToDefault();
    CurrentUnlockedLevelIndex.SetToDefault();
    CompletePopupShown.SetToDefault();
    FirstLaunch.SetToDefault();
    TowerIntroShown.SetToDefault();
}

bool TeslaFlowState::TryGetCardsTimerStartDateTime(Moment& start) const {
    return LocalTimer::TryParseDateTimeString(CardTime.Value(), start);
}
void TeslaFlowState::SetCardsTimerStartDateTime(Moment start) {
    CardTime.SetValue(LocalTimer::FromDateTimeToString(start));
}

void IceBaseFlowState::ResetState() {
    PassedLevelCount.SetToDefault();
    SameLevelStartCount.SetToDefault();
    LevelAutocompleteCount.SetToDefault();
    ClaimedRewardCount.SetToDefault();
    cardTimer_.SetToDefault();
    PostPrefsOverride();
}

void IceBaseFlowState::PostPrefsOverride() {
    PresentedPassedLevelCount = PassedLevelCount.Value();
    PresentedSameLevelStartCount = SameLevelStartCount.Value();
}

bool IceBaseFlowState::TryGetCardsTimerStartDateTime(Moment& start) const {
    return LocalTimer::TryParseDateTimeString(cardTimer_.Value(), start);
}
void IceBaseFlowState::SetCardsTimerStartDateTime(Moment start) {
    cardTimer_.SetValue(LocalTimer::FromDateTimeToString(start));
}

void BattlePassState::ResetState() {
    HeroUnlockedInThisEvent.SetToDefault();
    for (PrefsWrapperBool& collected : FreeCollected) collected.SetToDefault();
    for (PrefsWrapperBool& collected : PremiumCollected) collected.SetToDefault();
    LastCellCollected.SetToDefault();
    LevelShown.SetToDefault();
    EventReset();
}

}  // namespace game
