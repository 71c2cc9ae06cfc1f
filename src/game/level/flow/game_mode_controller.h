#pragma once
#include <memory>
#include <vector>

#include "game/base/singletons.h"
#include "game/level/flow/game_mode.h"

namespace game {

// Holds the modes a level can be played in, and chooses the one for this level.
class GameModeController final : public SingletonMono<GameModeController> {
public:
    std::vector<std::unique_ptr<GameMode>> gameModes;  // of several with the same type, the first counts

    GameMode* Mode() const { return mode_; }  // null before it was chosen
    // Takes the level's own mode; without one the boss mode, if there is a boss, or else the pack's mode.
    GameMode& ChooseGameMode();
    void SetActiveMode(GameModeType type);
    GameMode& GetMode(GameModeType type) const;
    GameModeType GetActiveModeType() const;
    bool IsContractStartLevel() const { return mode_ && mode_->IsContractStartLevel(); }
    static UIBossHpBar* GetUiHpBar();  // null when the mode has no such bar
    void WinLevelDebug() {
        if (mode_) mode_->WinLevel();
    }

private:
    GameMode* FindMode(GameModeType type) const;

    GameMode* mode_ = nullptr;
};

}  // namespace game
