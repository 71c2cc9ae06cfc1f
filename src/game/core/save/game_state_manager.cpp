#include "game/core/save/game_state_manager.h"

#include <cmath>

#include "engine/scene/world.h"
#include "game/core/save/state_json.h"
#include "game/core/save/user_metadata.h"
#include "game/core/time/local_timer.h"
#include "game/core/types/hero_type.h"

namespace game {

void GameState::Init() {
    CurrencyState.Init();
    MissionFlowState.Init();
    HeroManagerState.Init();
}

void GameStateManager::OnCreated() {
    Build();
    World::Current().EventSceneCleared.Add<&GameStateManager::Flush>(this);
}

void GameStateManager::OnStarted() {
    std::optional<UserMetadata> metadata = UserMetadata::LoadLocal();
    if (!metadata) metadata = UserMetadata::CreateLocal();
    FixFormat(*metadata);
    if (metadata->Progress == 0) metadata->Progress = ProgressSum(*gameState);
    metadata->SaveLocal();
}

void GameStateManager::Build() {
    // From now on, the list of stash-capable values holds only those of the new state.
    ForgetDeepSaveValues();
    gameState = std::make_unique<game::GameState>();
    gameState->Init();
    gameState->PostPrefsOverride();
    FixLevelManagerState();
    BringIntoRange();
    BringDatesBack();
    PrefsWrapperBase::OverrideAllValues();
    PrefsWrapperBase::SubscribeEvents();
}

void GameStateManager::Reset() {
    KeyValueStore::Shared().DeleteAll();
    Flush();
    Build();
    EventStateReplaced();
    EventCopyWanted();
}

void GameStateManager::ApplyCloudGameState(std::unique_ptr<game::GameState> copy, UserMetadata* metadata) {
    gameState = std::move(copy);
    PrefsWrapperBase::OverrideAllPrefs();
    gameState->PostPrefsOverride();
    PrefsWrapperBase::SubscribeEvents();
    FixLevelManagerState();
    BringIntoRange();
    BringDatesBack();
    if (metadata) FixFormat(*metadata);
    EventStateReplaced();
}

void GameStateManager::ForgetDeepSaveValues() {
    PrefsWrapperBase::UnsubscribeEvents();
    PrefsWrapperBase::ClearDeepSaveWrappers();
}

void GameStateManager::OnApplicationPause(bool) { Flush(); }

void GameStateManager::OnApplicationQuit() {
    Flush();
    ForgetDeepSaveValues();
}

void GameStateManager::FixLevelManagerState() {
    PrefsWrapperBool& isAtMissions = gameState->MissionFlowState.IsAtMissions;
    if (!isAtMissions.Value()) return;
    gameState->LevelManagerState.SetCurrentLevelFlowType(LevelFlowType::Missions);
    isAtMissions.SetValue(false);
}

// A damaged save can hold any number. Too high ones would keep loops over all contracts busy for ever, and
// overflow when rewards are added.
void GameStateManager::BringIntoRange() {
    constexpr int kLastContract = 100'000, kLastLevel = 100, kMost = 1'000'000'000;
    const auto limit = [](PrefsWrapperInt& number, int highest) {
        const int saved = number.Value(), sound = std::clamp(saved, 0, highest);
        if (sound != saved) number.SetValue(sound);
    };
    limit(gameState->LevelManagerState.CurrentLevelFlowIndex,
          static_cast<int>(EnumNames<LevelFlowType>().back().first));
    limit(gameState->CoreLoopFlowState.CurrentPackIndex, kLastContract);
    limit(gameState->CoreLoopFlowState.CurrentLevelIndex, kLastLevel);
    limit(gameState->CoreLoopFlowState.Defeats, kMost);
    limit(gameState->MissionFlowState.CurrentPackIndex, kLastContract);
    limit(gameState->MissionFlowState.CurrentLevelIndex, kLastLevel);
    limit(gameState->IceBaseFlowState.PassedLevelCount, kLastLevel);
    limit(gameState->IceBaseFlowState.ClaimedRewardCount, kLastLevel);
    for (CurrencyData& currency : gameState->CurrencyState.Currencies) limit(currency.Count, kMost);
    for (ShardsData& shards : gameState->CurrencyState.Shards) limit(shards.Count, kMost);
    for (HeroLevelData& hero : gameState->HeroManagerState.HeroLevels) limit(hero.Count, kMost);
}

// Dates say when something began. One from a day when the device's clock was set ahead would keep an event,
// an offer or the wait for a play card going for years.
void GameStateManager::BringDatesBack() {
    const Moment now = TrustedClock::Now();
    ForEachSavedValue(*gameState, [now]<typename T>(T& value) {
        if constexpr (std::is_same_v<T, PrefsWrapperString>) {
            Moment date;
            if (LocalTimer::TryParseDateTimeString(value.Value(), date) && date > now)
                value.SetValue(LocalTimer::FromDateTimeToString(now));
        }
    });
}

void GameStateManager::FixFormat(UserMetadata& metadata) {
    if (metadata.DataFormatVersion < 2) {
        // Since version 2 this hero has four times as many stars.
        if (gameState->HeroManagerState.IsUnlocked(HeroType::outfit_blackgoo)) {
            PrefsWrapperInt& stars = FindRecord<&HeroLevelData::Type>(gameState->HeroManagerState.HeroLevels,
                                                                      HeroType::outfit_blackgoo)
                                         ->Count;
            stars.SetValue(static_cast<int>(std::nearbyint(stars.Value() / 10.0 * 40)));
        }
        EventCalendarOutdated();
    }
    metadata.DataFormatVersion = std::max(metadata.DataFormatVersion, UserMetadata::kCurrentVersion);
}

}  // namespace game
