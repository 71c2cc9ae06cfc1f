#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "engine/core/random.h"
#include "game/base/game.h"

namespace game {

// A player as good as most people are. He knows what the screen shows, and that a quarter of a second late;
// he steers a little beside the line; he waits for cones and circles to turn away as long as he has patience,
// takes guards from behind, steps out of the way of shots, and fights or hides when he was seen.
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
        bool angry = false, boss = false, shield = false;
        bool bites = false;  // a zombie: slow to turn, and never alone
        bool turret = false;
    };
    // A place on the floor where nobody should stand: below a camera, on a live plate, at a grenade.
    struct Spot {
        Vec3 place;
        float radius;  // metres
    };
    struct Beam {
        Vec3 from, to;
    };
    struct Shot {
        Vec3 place, velocity;
    };
    struct View {
        std::vector<Guard> guards;
        std::vector<Spot> spots;
        std::vector<Beam> beams;
        std::vector<Shot> shots;
        std::vector<Bounds> noStay;  // the air before fans, and poison
    };

    static View Look();
    static void LookAtDevices(View& view);
    void Decide(Vec3 hero, Vec3 goal, const View& view);
    bool Dodge(Vec3 hero, const View& view);
    bool FightZombies(Vec3 hero, Vec3 goal, const std::vector<Guard>& guards);
    bool AvoidAngry(Vec3 hero, Vec3 goal, const View& view);
    void GoOrWait(Vec3 hero, Vec3 goal, const View& view);
    const Guard* FindPrey(Vec3 hero, const View& view) const;
    void GoAround(Vec3 hero, const Guard& guard);
    static bool Seen(Vec3 place, const View& view, float margin);
    static bool DrivesAway(Vec3 place, const View& view);
    static bool Hurts(Vec3 from, Vec3 to, const View& view);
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
