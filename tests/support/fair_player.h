#pragma once
#include <deque>
#include <optional>

#include "engine/core/random.h"
#include "support/fair_view.h"

namespace game {

// A player as good as most people are. He knows what the screen shows, and that a quarter of a second late;
// he steers a little beside the line; he waits for the guards' cones and the cameras' circles to turn away as
// long as he has patience, takes guards from behind, steps out of the way of shots, and fights or hides when
// he was seen.
class FairPlayer {
public:
    explicit FairPlayer(uint64_t seed) : random_(seed) {}

    // To be called once a tick. Returns where the player pushes the stick, along the ground; none: he lets it
    // go.
    std::optional<Vec3> Play(Vec3 goal);

private:
    using Guard = FairView::Guard;

    // Tries the functions below it in their order, until one returns that it has decided where to go.
    void Decide(const FairView& view);
    bool StepAside(const FairView& view);
    bool LeaveSpots(const FairView& view);
    bool FightZombies(const FairView& view);
    bool AvoidAngry(const FairView& view);
    void GoOrWait(const FairView& view);

    void RunWhereThereIsRoom(const FairView& view);
    void Fight(const Guard& guard);
    const Guard* FindPrey(const FairView& view) const;
    std::optional<Vec3> FindCover(const FairView& view);
    void WalkTo(Vec3 place);

    RandomSource random_;
    std::deque<FairView> memory_;  // what the player saw in the last moments, and hasn't reacted to yet
    Vec3 hero_{0}, goal_{0};
    std::optional<Vec3> heading_;
    float waited_ = 0;      // seconds
    float patience_ = 4;    // seconds that the player waits before he takes a risk
    float boldness_ = 0;    // seconds for which the player still ignores the guards' cones
    float mistake_ = 0;     // degrees by which the player steers beside the line
    int untilThought_ = 0;  // ticks
};

}  // namespace game
