#pragma once
#include <deque>
#include <vector>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// A player as good as most people are, with the mech under his thumb: he drags it before whoever he wants to
// hit and away from what flies at him, as he saw it a quarter of a second ago.
class MechDriver {
public:
    explicit MechDriver(uint64_t seed) : random_(seed) {}

    void Play();  // once a tick
    void LetGo();

private:
    struct Shot {
        Vec3 place, velocity;
    };
    struct View {
        std::vector<Vec3> enemies;
        std::vector<Shot> shots;
    };
    static View Look();
    void Decide(const View& view);
    void Drag();

    RandomSource random_;
    std::deque<View> memory_;  // what the player saw in the last moments, and hasn't reacted to yet
    float goal_ = 0;           // where the player drags the mech to, as x in the world
    Vec2 finger_{0.5f, 0.8f};
    bool touching_ = false;
    int untilThought_ = 0;  // ticks
};

}  // namespace game
