#pragma once
#include <string>

#include "game/core/types/game_mode_type.h"
#include "game/core/types/mission_difficulty.h"

namespace game::LocalizationExtentions {

// The name that the player reads. Raises an error for the modes that have none: ShopStealth, MechHijack,
// Frozen.
std::string Localized(GameModeType type);
std::string Localized(MissionDifficulty type);

}  // namespace game::LocalizationExtentions
