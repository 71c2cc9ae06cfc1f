#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// A player as good as most people are. He knows what the screen shows, and that a quarter of a second late;
// he steers a little beside the line; he waits for cones to turn away as long as he has patience, takes
// guards from behind, and fights or hides when he was seen.
class FairPlayer {
public:
    explicit FairPlayer(uint64_t seed) : random_(seed) {}

    // Once a tick. Where his thumb pushes the stick, along the ground; none lets it go.
    std::optional<Vec3> Play(Vec3 goal);

private:
    struct Guard {
        Vec3 place, facing;
        float sight;  // metres
        float angle;  // degrees, from rim to rim
        bool angry;
    };
    using View = std::vector<Guard>;

    static View Look();
    void Decide(Vec3 hero, Vec3 goal, const View& view);
    bool AvoidAngry(Vec3 hero, Vec3 goal, const View& view);
    void GoOrWait(Vec3 hero, Vec3 goal, const View& view);
    const Guard* FindPrey(Vec3 hero, const View& view) const;
    static bool Seen(Vec3 place, const View& view, float margin);
    static bool WayIsSeen(Vec3 from, Vec3 to, const View& view, float length);
    std::optional<Vec3> FindCover(Vec3 hero, const View& view);
    void WalkTo(Vec3 hero, Vec3 place);

    RandomSource random_;
    std::deque<View> memory_;  // what he has seen and not understood yet
    std::optional<Vec3> heading_;
    float waited_ = 0;      // seconds
    float patience_ = 4;    // seconds; then he dares
    float boldness_ = 0;    // seconds for which he looks no more at cones
    float mistake_ = 0;     // degrees he steers beside the line
    int untilThought_ = 0;  // ticks
};

}  // namespace game
