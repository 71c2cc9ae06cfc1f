#include "game/road/progression/level_progress_node_handler.h"

#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/level_progress_node.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {

void LevelProgressNodeHandler::OnCreated() {
    UISystem::EventLevelProgressNodeEnabled.Add<&LevelProgressNodeHandler::OnWindowWants>(this);
}

void LevelProgressNodeHandler::ShowProgressBar(bool finished) {
    SetNodeActive(true);
    levelProgressNode->Fade(true, finished);
    if (finished) PlayUiSound(AudioPlace::UI_Popup_Apear);
    const LevelManager& levels = *LevelManager::instance;
    levelProgressNode->Build(levels.GetPackGameModeTypes(), levels.GetBossAvatar(), levels.CurrentPackIndex(),
                             levels.CurrentLevelIndex(), true, false, finished);
}

void LevelProgressNodeHandler::HideProgressBar() {
    if (std::exchange(needToShow_, false)) levelProgressNode->Fade(false, false);
}

void LevelProgressNodeHandler::MakeRoom() {
    constexpr float kFadeTime = 0.25f;  // seconds
    if (std::exchange(needToShow_, false)) levelProgressNode->Fade(false, false, kFadeTime);
}

void LevelProgressNodeHandler::HideProgressBarSoon() {
    constexpr float kDelay = 1;  // seconds
    SingletonTimer::AddTimer(kDelay, [] {
        if (instance) instance->HideProgressBar();
    });
}

void LevelProgressNodeHandler::SetNodeActive(bool active) {
    needToShow_ = active;
    levelProgressNode->Object().SetActive(active);
}

void LevelProgressNodeHandler::EnableNode() {
    if (needToShow_) levelProgressNode->Object().SetActive(true);
}

void LevelProgressNodeHandler::DisableNode() { levelProgressNode->Object().SetActive(false); }

}  // namespace game
