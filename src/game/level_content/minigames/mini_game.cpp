#include "game/level_content/minigames/mini_game.h"

#include "game/level_content/minigames/mini_game_overlay.h"

namespace game {

void MiniGame::ListenToEndOf(MiniGameOverlay& overlay) {
    overlay_ = &overlay;
    shelter_.emplace();
    overlay.EventClosed.AddOnce<&MiniGame::OnClosedEvent>(this);
    overlay.EventWinAnimationFinished.AddOnce<&MiniGame::OnWinAnimationPlayedEvent>(this);
}

void MiniGame::Leave() {
    shelter_.reset();
    overlay_->EventClosed.Remove<&MiniGame::OnClosedEvent>(this);
    overlay_->EventWinAnimationFinished.Remove<&MiniGame::OnWinAnimationPlayedEvent>(this);
    StopHearing();
}

void MiniGame::OnClosedEvent() {
    Leave();
    RaiseEventCancelled();
}

void MiniGame::OnWinAnimationPlayedEvent() {
    Leave();
    RaiseEventCompleted();
}

}  // namespace game
