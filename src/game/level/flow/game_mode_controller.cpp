#include "game/level/flow/game_mode_controller.h"

#include "engine/core/enum_names.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/road/progression/level_manager.h"

namespace game {
GameMode& GameModeController::ChooseGameMode() {
    GameModeType type = LevelManager::instance->GetLevelGameMode();
    if (type == GameModeType::Default) {
        // A level with a boss is played in the boss mode, if the scene has one.
        BossFightController* fight = BossFightController::instance.Get();
        const bool isBossFight = fight && fight->TryFindBoss() && FindMode(GameModeType::Boss);
        type = isBossFight ? GameModeType::Boss : LevelManager::instance->GetDefaultGameMode();
    }
    SetActiveMode(type);
    return *mode_;
}

void GameModeController::SetActiveMode(GameModeType type) {
    mode_ = &GetMode(type);
    Gameplay::mode = type;
    Gameplay::startsContract = mode_->IsContractStartLevel();
}

GameMode* GameModeController::FindMode(GameModeType type) const {
    for (const auto& mode : gameModes)
        if (mode->GameModeType() == type) return mode.get();
    return nullptr;
}

GameMode& GameModeController::GetMode(GameModeType type) const {
    if (GameMode* mode = FindMode(type)) return *mode;
    throw OutOfRangeError("type", "No such type (" + std::string(NameOf(type)) + ") at gameModes");
}

GameModeType GameModeController::GetActiveModeType() const {
    if (!mode_) throw Error("No active currently");
    return mode_->GameModeType();
}

UIBossHpBar* GameModeController::GetUiHpBar() {
    const auto* owner = instance ? dynamic_cast<const IHpBarOwner*>(instance->mode_) : nullptr;
    return owner ? owner->UiHpBar() : nullptr;
}

}  // namespace game
