#pragma once
#include "game/base/game.h"

namespace game {

// The arc of something thrown: half a wave above the straight line.
class BallisticPath {
public:
    // The arc rises by `heightMod` times the distance.
    BallisticPath(Vec3 start, Vec3 end, float heightMod);

    bool Finished() const { return t_ >= 1; }
    Vec3 SamplePath(float t) const;  // 0 is the start, 1 the end
    // Moves on at this speed, measured along the straight line, and returns the new position.
    Vec3 Tick(float delta, float speed) { return Tick(t_, delta, speed); }
    // As above, but the caller keeps the progress `t`.
    Vec3 Tick(float& t, float delta, float speed) const;

private:
    Vec3 start_, end_;
    float heightMod_;
    float distance_;
    float t_ = 0;
};

}  // namespace game
