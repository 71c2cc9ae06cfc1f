#pragma once
#include <deque>
#include <optional>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// A player as good as most people are, with his finger on the sniper's screen: he presses the button, drags
// the crosshair to where he saw somebody a quarter of a second ago, and lifts the finger when it looks right
// to him.
class FairSniper {
public:
    explicit FairSniper(uint64_t seed) : random_(seed) {}

    void Play();  // once a tick
    void LetGo();

private:
    void PressTheButton();
    void Aim();
    std::optional<Vec3> FindTarget() const;

    RandomSource random_;
    std::deque<Vec2> seen_;  // how far the crosshair was off, in degrees, tick by tick
    Vec2 finger_{0.5f};      // parts of the screen from its upper left corner
    Vec2 mistake_{0};        // degrees by which the player misjudges this shot
    bool touching_ = false;
    float pause_ = 0.4f;  // seconds until the player does the next thing
    float steady_ = 0;    // seconds for which the crosshair has looked right
};

}  // namespace game
