#pragma once
#include <deque>
#include <optional>

#include "engine/core/random.h"
#include "support/fair_view.h"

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
    using Guard = FairView::Guard;

    // What he minds, the most urgent first. Each says whether it decided where he goes.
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
    std::deque<FairView> memory_;  // what he has seen and not understood yet
    Vec3 hero_{0}, goal_{0};
    std::optional<Vec3> heading_;
    float waited_ = 0;      // seconds
    float patience_ = 4;    // seconds; then he dares
    float boldness_ = 0;    // seconds for which he looks no more at cones
    float mistake_ = 0;     // degrees he steers beside the line
    int untilThought_ = 0;  // ticks
};

}  // namespace game
