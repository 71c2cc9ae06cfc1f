#include "game/core/publisher/zub_wrapper.h"

#include "engine/store/key_value_store.h"
#include "game/core/save/game_state_manager.h"

namespace game {
namespace {
// Whether the level number is above `highest`. If so it is saved there at once, in case the game is killed.
bool IsNew(PrefsWrapperInt& highest, int level) {
    if (level <= highest.Value()) return false;
    highest.SetValue(level);
    KeyValueStore::Shared().Flush();
    return true;
}
}  // namespace

void ZubWrapper::ShowInterstitial(const std::string& place, std::function<void()> onCloseCallback) {
    if (!Pellum::showInterstitial(place, onCloseCallback)) {
        if (onCloseCallback) onCloseCallback();
        return;
    }
    PrefsWrapperInt& count = GameStateManager::GameState().ShownInterstitialCount;
    count.SetValue(count.Value() + 1);
    if (count.Value() == 1) GameStateManager::EventCopyWanted();
}

void LevelEventWrapper::TrackLevelStarted(int level) {
    if (IsNew(LevelEventWrapperState::instance->LvlStartedPath, level)) ZubWrapper::TrackLevelStarted(level);
}
void LevelEventWrapper::TrackLevelCompleted(int level, int score) {
    if (IsNew(LevelEventWrapperState::instance->LvlCompletedPath, level))
        ZubWrapper::TrackLevelCompleted(level, score);
}
void LevelEventWrapper::TrackLevelCompleted(int level, int score, const std::string& extra) {
    if (IsNew(LevelEventWrapperState::instance->LvlCompletedPath, level))
        ZubWrapper::TrackLevelCompleted(level, score, extra);
}
void LevelEventWrapper::ResetTrackLevel() {
    LevelEventWrapperState::instance->LvlStartedPath.SetValue(0);
    LevelEventWrapperState::instance->LvlCompletedPath.SetValue(0);
}

}  // namespace game
