#include "game/base/game_speed.h"

#include <utility>

#include "engine/core/time.h"

namespace game {
using engine::Time;

void GameSpeed::Refresh() {
    if (std::exchange(level_, Time::LevelLoads()) == Time::LevelLoads()) return;
    scale_ = 1;
    paused_ = false;
}

void GameSpeed::Set(float scale) {
    Refresh();
    scale_ = scale;
    if (!paused_) Time::SetScale(scale);
}

float GameSpeed::Get() {
    Refresh();
    return scale_;
}

void GameSpeed::Pause(bool paused) {
    Refresh();
    paused_ = paused;
    Time::SetScale(paused ? 0 : scale_);
}

bool GameSpeed::IsPaused() {
    Refresh();
    return paused_;
}

}  // namespace game
