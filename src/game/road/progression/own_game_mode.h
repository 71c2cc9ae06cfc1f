#pragma once
#include "game/base/singletons.h"
#include "game/core/types/game_mode_type.h"

namespace game {

// The mode that the level's own file names. In the core loop it overrides the pack's.
class OwnGameMode final : public SingletonMono<OwnGameMode> {
public:
    static constexpr int kOrder = -310;  // before the components that ask for the mode

    GameModeType mode = GameModeType::Default;
};

}  // namespace game
