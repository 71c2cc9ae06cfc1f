#include "engine/navigation/navigation.h"
#include "game/base/math_ext.h"
#include "support/fair_player.h"

// What he has learned about zombies: they bite whoever stands still among them, and come one after the other
// at who keeps moving.
namespace game {
namespace {
constexpr float kNear = 3.2f;  // metres at which one of them matters
constexpr int kTooMany = 3;    // at once
constexpr float kStep = 2.2f;  // metres that he looks ahead

float FlatDistance(Vec3 a, Vec3 b) { return glm::length(ToXZ(a - b)); }
}  // namespace

bool FairPlayer::FightZombies(Vec3 hero, Vec3 goal, const std::vector<Guard>& guards) {
    int near = 0;
    const Guard* nearest = nullptr;
    for (const Guard& guard : guards) {
        if (!guard.bites) continue;
        const float distance = FlatDistance(guard.place, hero);
        near += distance < kNear;
        if (!nearest || distance < FlatDistance(nearest->place, hero)) nearest = &guard;
    }
    if (!nearest) return false;
    if (near < kTooMany) {
        WalkTo(hero, near > 0 ? nearest->place : goal);
        return true;
    }
    // Where there is room, and on a way round rather than into a corner.
    float best = -1000;
    for (int i = 0; i < 16; ++i) {
        const Vec3 way = Yaw(static_cast<float>(i) * 22.5f) * kForward, place = hero + way * kStep;
        if (!Navigation::Current().IsStraightWay(hero, place)) continue;
        float worth = 0;
        for (const Guard& guard : guards)
            if (guard.bites) worth -= 1 / (0.2f + FlatDistance(guard.place, place));
        const auto edge = Navigation::Current().NearestEdge(place, 3);
        if (edge) worth -= 1 / (0.4f + edge->distance);
        if (worth <= best) continue;
        best = worth;
        heading_ = Yaw(mistake_) * way;
    }
    return true;
}

}  // namespace game
