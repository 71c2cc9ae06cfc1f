#pragma once
#include "game/base/singletons.h"
#include "game/core/types/game_mode_type.h"

namespace game {

// A level whose file names its mode is played in it, whatever pack the player is in.
class OwnGameMode final : public SingletonMono<OwnGameMode> {
public:
    static constexpr int kOrder = -310;  // before the components that ask for the mode

    GameModeType mode = GameModeType::Default;
};

}  // namespace game
