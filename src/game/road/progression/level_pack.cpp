#include "game/road/progression/level_pack.h"

#include "engine/canvas/icons.h"

namespace game {

const LevelInfo& LevelPack::GetLevelInfo(int index) const {
    return levelsQueue.at(static_cast<size_t>(std::clamp(index, 0, GetLevelsCount() - 1)));
}

std::shared_ptr<Sprite> LevelPack::GetBossAvatar() const {
    return Icons::Get(packMetaData->levelNodePreview);
}
std::shared_ptr<Sprite> LevelPack::GetBossFullSizeAvatar() const {
    return Icons::Get(packMetaData->cardImage, 512);
}

std::string LevelPack::GetBossName(int packEncounter) const {
    if (packMetaData->availableBossNames.Length() == 0) return "";
    return packMetaData->availableBossNames[packEncounter].Value();
}

}  // namespace game
