#include "game/road/progression/level_chain.h"

#include "game/character/player_stats_handler.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"

namespace game {

void LevelChain::ResetCurrentLevel() {
    levelIndex_ = 0;
    ProposalManager::ClearProposals();
}

void LevelChain::SaveIncrementedLevel() {
    const int level = levelIndex_, pack = packIndex_;
    NextLevel();
    levelIndex_ = level;
    packIndex_ = pack;
}

void LevelChain::DebugPreviousLevel() {
    if (--levelIndex_ >= 0) return;
    levelIndex_ = 0;
    if (packIndex_ == 0) return;
    --packIndex_;
    levelIndex_ = GetLevelCount(packIndex_) - 1;
}

void LevelChain::LoadSavedData() {
    const SavedPlace saved = Place();
    levelIndex_ = saved.level.Value();
    if (saved.pack) packIndex_ = saved.pack->Value();
}

void LevelChain::SaveData() {
    const SavedPlace saved = Place();
    saved.level.SetValue(levelIndex_);
    if (saved.pack) saved.pack->SetValue(packIndex_);
}

int LevelChain::CurrentShopNumber() const {
    int shops = 0;
    for (int level = 0; level < LevelIndex(); ++level) shops += GetLevelGameMode(level) == GameModeType::Shop;
    return shops;
}

std::shared_ptr<Sprite> LevelChain::GetBossAvatar() const { return nullptr; }

void LevelChain::EmptyHands() {
    PlayerStatsHandler::ResetState();
    PlayerInventory::ClearPrefs();
}

}  // namespace game
