#pragma once

namespace game {

enum class MissionDifficulty { Easy = 10, Medium = 20, Hard = 30 };

}  // namespace game
