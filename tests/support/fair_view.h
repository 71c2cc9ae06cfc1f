#pragma once
#include <vector>

#include "game/base/game.h"

namespace game {

// A player looks at the screen every kBetweenThoughts ticks, and reacts to what he saw kReaction looks later:
// after a quarter of a second.
inline constexpr int kBetweenThoughts = 7;
inline constexpr size_t kReaction = 3;

// What the screen shows at one moment, and what somebody who knows the game reads from it.
struct FairView {
    struct Guard {
        Vec3 place, facing;
        float sight;  // metres
        float angle;  // degrees, from rim to rim
        bool angry = false;
        bool shield = false;
        bool bites = false;     // a zombie: slow to turn, and never alone
        bool looksAway = true;  // turrets never look away
    };
    // A place on the floor where nobody should stand: in a camera's circle, on a live plate, at a grenade.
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

    std::vector<Guard> guards;
    std::vector<Spot> spots;
    std::vector<Beam> beams;
    std::vector<Shot> shots;
    std::vector<Bounds> noStay;  // areas in which the hero can't stand still: the air before fans, and poison

    static FairView Look();

    // Whether the hero would be seen at this place, or almost, or something would strike him there.
    bool IsSeen(Vec3 place, float margin) const;
    bool IsWaySeen(Vec3 from, Vec3 to, float length) const;  // checks the first `length` metres of the way
    bool IsBeamBetween(Vec3 from, Vec3 to) const;
    // Whether the hero would be blown away or poisoned if he stood still at this place.
    bool DrivesAway(Vec3 place) const;

private:
    void AddGuards();
    void AddDevices();
    void AddShots();
};

}  // namespace game
