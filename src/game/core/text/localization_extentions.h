#pragma once
#include <string>

#include "game/level/modes/game_mode_type.h"
#include "game/level/modes/mission_difficulty.h"

namespace game::LocalizationExtentions {

// The name that the player reads. Raises an error for the modes that have none: ShopStealth, MechHijack,
// Frozen.
std::string Localized(GameModeType type);
std::string Localized(MissionDifficulty type);

}  // namespace game::LocalizationExtentions
